using System.Globalization;

namespace GameServer;

/// <summary>
/// One line for each call, and notes of the server itself. What clients send is never logged: it may be a secret.
/// </summary>
internal sealed class ServerLog(string folder, TimeProvider clock) : IDisposable
{
    private readonly RollingFile _file = new(Path.Combine(folder, "server.log"), 2 << 20);

    public void Call(string path, long userId, int status, int code, TimeSpan time) =>
        Write(string.Create(CultureInfo.InvariantCulture, $"{path} user={userId} status={status} code={code} ms={time.TotalMilliseconds:0.0}"));

    public void Note(string text) => Write(text);

    /// <summary>Logs where a call crashed, but not the exception's message, which may quote what the client sent.</summary>
    public void Crash(string path, Exception exception) =>
        Write($"{path} crashed: {exception.GetType().Name}\n{exception.StackTrace}");

    public void Dispose() => _file.Dispose();

    private void Write(string text) =>
        _file.Line(clock.GetUtcNow().ToString("yyyy-MM-ddTHH:mm:ss.fffZ ", CultureInfo.InvariantCulture) + text);
}
