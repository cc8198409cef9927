/*
 * Holds a sender's settings until OvrinClientConfig.BuildSenders has the sender created.
 */
namespace Ovrin.Sender;

public interface ISenderConfig
{
    IPointSender Build();
}
