namespace Engine.Tests;

/// <summary>A host without a window on a data folder of its own.</summary>
public abstract class HostFixture : IDisposable
{
    protected HostFixture(DateTime? startTime = null)
    {
        DataFolder = Directory.CreateTempSubdirectory("engine-test").FullName;
        Host = new EngineHost(new HostOptions { DataFolder = DataFolder, Seed = 1, StartTime = startTime, Input = Hands });
        Log.Written += OnLog;
    }

    protected string DataFolder { get; }
    protected EngineHost Host { get; private set; }

    /// <summary>Mouse and keyboard.</summary>
    protected HeadlessInput Hands { get; } = new();

    /// <summary>Warnings, errors and exceptions since the start of the test.</summary>
    protected List<string> Complaints { get; } = [];

    protected void Frames(int count)
    {
        for (var i = 0; i < count; i++) Host.Frame();
    }

    /// <summary>Ends the host and starts another on the same data.</summary>
    protected void Restart()
    {
        Host.Dispose();
        Host = new EngineHost(new HostOptions { DataFolder = DataFolder, Seed = 1, Input = Hands });
    }

    public virtual void Dispose()
    {
        Log.Written -= OnLog;
        Host.Dispose();
        Directory.Delete(DataFolder, recursive: true);
        GC.SuppressFinalize(this);
    }

    private void OnLog(string text, string stack, LogKind kind)
    {
        if (kind != LogKind.Message) Complaints.Add(text);
    }
}
