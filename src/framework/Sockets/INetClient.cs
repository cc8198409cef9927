/*
 * Covers sending to a zone or room and handling messages by type, without connection control or
 * events.
 */
namespace Vantor.Qor.Client;

/// <summary>For callers that only exchange messages.</summary>
public interface INetClient
{
    void AddMessageHandler<T>(MessageHandler<T> handler);
    void RemoveMessageHandler<T>(MessageHandler<T> handler);
    void SendZoneMessage(object message);
    void SendRoomMessage(object message, string roomId);
}
