namespace Engine;

/// <summary>An asset that is being loaded. It is never done before the call that asked for it has returned.</summary>
public sealed class Loading<T> : IPending where T : class
{
    public bool Done { get; private set; }

    /// <summary>Null until loading is done, and also afterwards if there is no such asset.</summary>
    public T? Value { get; private set; }

    internal void Finish(T? value)
    {
        Value = value;
        Done = true;
    }
}
