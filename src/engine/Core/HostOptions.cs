namespace Engine;

public sealed class HostOptions
{
    /// <summary>If null, nothing is drawn.</summary>
    public IDrawBackend? Draw { get; set; }

    /// <summary>If null, sounds last as long as usual, but are silent.</summary>
    public ISoundBackend? Sound { get; set; }

    /// <summary>If null, no key is ever pressed.</summary>
    public IInputBackend? Input { get; set; }

    public string ContentFolder { get; set; } = "content";

    public LevelRules Level { get; set; } = new();

    /// <summary>The game's name. Its folder in the user's data is called the same.</summary>
    public string Name { get; set; } = "game";

    /// <summary>The folder for settings, secrets and saved games. If null, a folder with the game's name in the user's data.</summary>
    public string? DataFolder { get; set; }

    /// <summary>Makes random numbers and object ids the same in every run.</summary>
    public int? Seed { get; set; }

    /// <summary>What <see cref="Clock.UtcNow"/> shows at the start. From then on it follows the frames, not the device's own clock.</summary>
    public DateTime? StartTime { get; set; }

    /// <summary>
    /// Before each <see cref="EngineHost.Frame"/>, waits for running web requests and loading, so that tests give the same
    /// result every time.
    /// </summary>
    public bool WaitForCalls { get; set; } = true;
}
