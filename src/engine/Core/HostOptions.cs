namespace Engine;

public sealed class HostOptions
{
    public string ContentFolder { get; set; } = "content";

    /// <summary>Where settings and secrets lie. Without one the user's own folder for the game serves.</summary>
    public string? DataFolder { get; set; }

    /// <summary>Makes random numbers and object ids the same in each run.</summary>
    public int? Seed { get; set; }

    /// <summary>What the device clock reads at the start; it then follows the host's real time.</summary>
    public DateTime? StartTime { get; set; }

    /// <summary>A frame by hand first waits for running web requests and loads.</summary>
    public bool WaitForCalls { get; set; } = true;
}
