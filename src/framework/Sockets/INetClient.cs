namespace Vantor.Qor.Client;

/// <summary>What a caller needs who only exchanges messages.</summary>
public interface INetClient
{
    void AddMessageHandler<T>(MessageHandler<T> handler);
    void RemoveMessageHandler<T>(MessageHandler<T> handler);
    void SendZoneMessage(object message);
    void SendRoomMessage(object message, string roomId);
}
