/*
 * Contract for events routed by name: listeners register and unregister a handler under an event
 * name, while Dispatch receives only the event object.
 */
using System.Runtime.CompilerServices;

namespace ZelkCommons.Event;

public interface IEventDispatcher
{
    void AddListener(string eventName, Action<GameEvent> handler);
    void AddListener<T>(string eventName, Action<T> handler) where T : GameEvent;
    /// <summary>
    /// The compiler fills in the caller's file path and member name when the call omits them.
    /// </summary>
    void RemoveListener(string eventName, Action<GameEvent> handler,
        [CallerFilePath] string filePath = "", [CallerMemberName] string memberName = "");
    void RemoveListener<T>(string eventName, Action<T> handler,
        [CallerFilePath] string filePath = "", [CallerMemberName] string memberName = "") where T : GameEvent;
    void Dispatch<T>(T evt) where T : GameEvent;
}
