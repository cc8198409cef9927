namespace Engine;

/// <summary>An asset on its way. It is never done in the call that asked for it.</summary>
public sealed class Loading<T> : IPending where T : class
{
    public bool Done { get; private set; }

    /// <summary>Null until done, and when there is no such asset.</summary>
    public T? Value { get; private set; }

    internal void Finish(T? value)
    {
        Value = value;
        Done = true;
    }
}
