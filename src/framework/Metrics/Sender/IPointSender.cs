namespace Ovrin.Sender;

public interface IPointSender
{
    void Send(Point point);
}
