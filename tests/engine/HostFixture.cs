namespace Engine.Tests;

/// <summary>A host without a window that has a data folder of its own.</summary>
public abstract class HostFixture : IDisposable
{
    private readonly ISoundBackend? _sound;

    protected HostFixture(DateTime? startTime = null, ISoundBackend? sound = null)
    {
        _sound = sound;
        DataFolder = Directory.CreateTempSubdirectory("engine-test").FullName;
        Host = NewHost(startTime);
        Log.Written += OnLog;
    }

    protected string DataFolder { get; }

    /// <summary>Empty, unless a test writes files into it and restarts the host.</summary>
    protected string ContentFolder => Path.Combine(DataFolder, "content");
    protected EngineHost Host { get; private set; }

    /// <summary>Mouse and keyboard.</summary>
    protected HeadlessInput Hands { get; } = new();

    /// <summary>Warnings, errors and exceptions since the start of the test.</summary>
    protected List<string> Complaints { get; } = [];

    /// <summary>Draws the pictures. Null in most tests, which need none.</summary>
    protected virtual IDrawBackend? Draw => null;

    protected void Frames(int count)
    {
        for (var i = 0; i < count; i++) Host.Frame();
    }

    /// <summary>Ends the host and starts another on the same data.</summary>
    protected void Restart()
    {
        Host.Dispose();
        Host = NewHost(null);
    }

    public virtual void Dispose()
    {
        Log.Written -= OnLog;
        Host.Dispose();
        Directory.Delete(DataFolder, recursive: true);
        GC.SuppressFinalize(this);
    }

    private EngineHost NewHost(DateTime? startTime) => new(new HostOptions
    {
        Level = TestRules.Level,
        DataFolder = DataFolder,
        ContentFolder = ContentFolder,
        Seed = 1,
        StartTime = startTime,
        Input = Hands,
        Sound = _sound,
        Draw = Draw,
    });

    private void OnLog(string text, string stack, LogKind kind)
    {
        if (kind != LogKind.Message) Complaints.Add(text);
    }
}
