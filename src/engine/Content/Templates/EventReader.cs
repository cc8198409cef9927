/*
 * Turns the call elements below an event's element into the listeners of an EventValue. Read hands
 * back that value at once, with its list still empty, and queues a Link for each call in the
 * scope. When the scope ends, Link looks up object, component and method and adds to the same
 * list, so the value is complete only then.
 */
using System.Reflection;
using System.Xml.Linq;

namespace Engine;

/// <summary>Reads the calls that a template adds to an event.</summary>
internal static class EventReader
{
    public static EventValue Read(Type eventType, MethodInfo add, XElement element, ReadScope scope)
    {
        var listeners = new List<EventValue.Listener>();
        foreach (var call in element.Elements())
        {
            if (call.Name != "call") scope.Report(call, $"{element.Name} is an event and holds calls, not <{call.Name}>.");
            else scope.AtEnd(() => Link(call, EventValue.ArgumentOf(add), listeners, scope));
        }
        return new EventValue(eventType, listeners);
    }

    private static void Link(XElement call, Type? value, List<EventValue.Listener> listeners, ReadScope scope)
    {
        var path = call.Attribute("path")?.Value ?? ".";
        var className = call.Attribute("component")?.Value ?? "";
        var method = call.Attribute("method")?.Value ?? "";
        var text = call.Attribute("text")?.Value;
        if (scope.Root.Find(path) is not { } target)
        {
            scope.Report(call, $"There is no object at \"{path}\".");
            return;
        }
        if (target.Components.Find(c => c.Type.Name == className || c.Type.FullName == className) is not { } component)
        {
            scope.Report(call, $"The object at \"{path}\" has no component \"{className}\".");
            return;
        }
        var listener = new EventValue.Listener(new ReferenceValue { Component = component });
        // The event's own value is passed on only if the call has no text. With an Action<float>
        // event, text="3" skips this step, and the call found below runs with "3" and ignores the
        // float.
        if (value != null && text == null) listener.Method = NamedCall.FindListener(component.Type, method, value);
        if (listener.Method == null) listener.Call = NamedCall.Find(component.Type, method, text);
        if (listener.Method == null && listener.Call == null)
            scope.Report(call, $"{className} has no method {method} {(text == null ? "without an argument" : $"for \"{text}\"")}.");
        else
            listeners.Add(listener);
    }
}
