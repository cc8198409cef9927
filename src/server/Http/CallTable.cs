namespace GameServer;

[Flags]
internal enum CallKind
{
    Read = 0,
    Write = 1,
    /// <summary>A change whose answer is kept, so that a resent call gets it again and changes nothing.</summary>
    Once = Write | 2,
    /// <summary>The caller needs no token.</summary>
    Free = 4,
    Unsigned = 8,
}

internal sealed record CallRoute(string Path, CallKind Kind, Func<Call, object?> Run)
{
    public bool Is(CallKind kind) => (Kind & kind) == kind;
}

internal sealed class CallTable
{
    private readonly Dictionary<string, CallRoute> _routes = [];

    public void Add(string path, CallKind kind, Func<Call, object?> run) => _routes.Add(path, new CallRoute(path, kind, run));

    public CallRoute? Find(string path) => _routes.GetValueOrDefault(path);
}
