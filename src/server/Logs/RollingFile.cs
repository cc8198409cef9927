using System.Text;

namespace GameServer;

/// <summary>
/// A file of lines that starts anew at a given size and keeps its predecessor as ".old".
/// A line that can't be written is lost: no call may fail for its log.
/// </summary>
internal sealed class RollingFile(string path, long limit) : IDisposable
{
    private readonly Lock _lock = new();
    private FileStream? _stream;
    private bool _closed;

    public void Line(string line)
    {
        lock (_lock)
        {
            if (_closed)
                return;
            try
            {
                _stream ??= Open();
                if (_stream.Length > limit)
                {
                    _stream.Dispose();
                    File.Move(path, path + ".old", overwrite: true);
                    _stream = Open();
                }
                _stream.Write(Encoding.UTF8.GetBytes(line + "\n"));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                _stream?.Dispose();
                _stream = null;
            }
        }
    }

    public void Dispose()
    {
        lock (_lock)
        {
            _closed = true;
            _stream?.Dispose();
        }
    }

    /// <summary>Without a buffer, which would keep a line that didn't fit on a full disk and write it again with the next one.</summary>
    private FileStream Open() =>
        new(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0);
}
