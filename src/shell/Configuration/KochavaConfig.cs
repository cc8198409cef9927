/*
 * Holds the attribution settings as they stood when the object was made. FromConfiguration is the
 * way in, since the constructor is private, and it puts an empty section in place of a missing
 * one, so callers get an object in either case.
 */
namespace Noxel.Kochava;

/// <summary>The "kochava" section of the remote configuration: whether and how installs are attributed.</summary>
public sealed class KochavaConfig
{
    private KochavaConfig(Configuration section)
    {
        Active = section.GetBoolean("active");
        // The default keeps this text from being null, while the name and the ids below stay null
        // when they are absent.
        LogLevel = section.GetString("logLevel", "none")!;
        PartnerName = section.GetString("partnerName");
        AndroidAppGuid = section.GetString("androidAppGuid");
        EditorAppGuid = section.GetString("editorAppGuid");
        IosAppGuid = section.GetString("iosAppGuid");
        WindowsAppGuid = section.GetString("windowsAppGuid");
        MacOsAppGuid = section.GetString("macOsAppGuid");
    }

    public bool Active { get; }
    public string LogLevel { get; }
    public string? PartnerName { get; }
    public string? AndroidAppGuid { get; }
    public string? EditorAppGuid { get; }
    public string? IosAppGuid { get; }
    public string? WindowsAppGuid { get; }
    public string? MacOsAppGuid { get; }

    /// <summary>
    /// Leaves out Active; a value that is null shows as nothing after its equals sign.
    /// </summary>
    public string AsString =>
        $"AndroidAppGuid={AndroidAppGuid}, IosAppGuid={IosAppGuid}, EditorAppGuid={EditorAppGuid}, MacOsAppGuid={MacOsAppGuid}," +
        $"WindowsAppGuid={WindowsAppGuid}, PartnerName={PartnerName}, LogLevel={LogLevel}";

    /// <summary>Without a section, nothing is attributed.</summary>
    public static KochavaConfig FromConfiguration(Configuration? section) => new(section ?? new Configuration());
}
