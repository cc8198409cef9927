using System.Text;

namespace GameServer;

/// <summary>A file of lines that starts anew at a given size and keeps its predecessor as ".old".</summary>
internal sealed class RollingFile(string path, long limit) : IDisposable
{
    private readonly Lock _lock = new();
    private StreamWriter? _writer;
    private bool _closed;

    public void Line(string line)
    {
        lock (_lock)
        {
            if (_closed)
                return;
            _writer ??= Open();
            if (_writer.BaseStream.Length > limit)
            {
                _writer.Dispose();
                File.Move(path, path + ".old", overwrite: true);
                _writer = Open();
            }
            _writer.WriteLine(line);
        }
    }

    public void Dispose()
    {
        lock (_lock)
        {
            _closed = true;
            _writer?.Dispose();
        }
    }

    private StreamWriter Open() =>
        new(new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete), new UTF8Encoding(false))
        {
            AutoFlush = true,
            NewLine = "\n",
        };
}
