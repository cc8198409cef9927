namespace GameServer;

/// <summary>What players did, one JSON object a line.</summary>
internal sealed class EventLog(string folder) : IDisposable
{
    private readonly RollingFile _file = new(Path.Combine(folder, "events.jsonl"), 2 << 20);

    public void Add(long time, long userId, string name, object data) =>
        _file.Line(Json.Text(new { time, user = userId, name, data }));

    public void Dispose() => _file.Dispose();
}
