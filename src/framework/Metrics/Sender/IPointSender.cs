/*
 * OvrinClient hands each point to every IPointSender that its configuration's ISenderConfig
 * objects have built.
 */
namespace Ovrin.Sender;

public interface IPointSender
{
    void Send(Point point);
}

public interface ISenderConfig
{
    IPointSender Build();
}

public sealed record Point(string Measurement, IReadOnlyDictionary<string, object?> Fields, IReadOnlyDictionary<string, string> Tags);
