namespace Engine;

/// <summary>A method that a state calls when its clip has come to a share of its length.</summary>
internal sealed class ClipEvent(float at, string method, object? argument)
{
    private readonly Dictionary<Type, NamedCall?> _calls = [];
    private bool _warned;

    public float At { get; } = at;

    /// <summary>Calls all fitting components on the object, or on the nearest one above it that has any.</summary>
    public void Send(SceneObject from)
    {
        for (var o = from; o is not null; o = o.Parent)
        {
            if (SendTo(o)) return;
        }
        if (_warned) return;
        _warned = true;
        Log.Warning($"No component at or above {from.Name} has a method for the clip event {method}{(argument == null ? "" : $" with {argument}")}.");
    }

    private bool SendTo(SceneObject o)
    {
        var sent = false;
        // A called method may add components. Those are not called.
        for (int i = 0, count = o.Components.Count; i < count && i < o.Components.Count; i++)
        {
            var component = o.Components[i];
            if (component.Doomed || CallOn(component) is not { } call) continue;
            sent = true;
            Guard.Call(static (component, call) => call.Invoke(component), component, call);
        }
        return sent;
    }

    private NamedCall? CallOn(SceneComponent component)
    {
        var type = component.GetType();
        if (!_calls.TryGetValue(type, out var call)) _calls[type] = call = NamedCall.Find(type, method, argument);
        return call;
    }
}
