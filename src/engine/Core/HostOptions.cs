namespace Engine;

public sealed class HostOptions
{
    /// <summary>Without one nothing is drawn.</summary>
    public IDrawBackend? Draw { get; set; }

    /// <summary>Without one sounds pass silently, in their own time.</summary>
    public ISoundBackend? Sound { get; set; }

    /// <summary>Without one nobody presses a key.</summary>
    public IInputBackend? Input { get; set; }

    public string ContentFolder { get; set; } = "content";

    public LevelRules Level { get; set; } = new();

    /// <summary>The game's name, as its folder in the user's data is called.</summary>
    public string Name { get; set; } = "game";

    /// <summary>Where settings and secrets lie. Without one, the user's own folder for the game serves.</summary>
    public string? DataFolder { get; set; }

    /// <summary>Makes random numbers and object ids the same in each run.</summary>
    public int? Seed { get; set; }

    /// <summary>What the device clock reads at the start; it then follows the host's real time.</summary>
    public DateTime? StartTime { get; set; }

    /// <summary>A frame by hand first waits for running web requests and loads.</summary>
    public bool WaitForCalls { get; set; } = true;
}
