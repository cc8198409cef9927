using Newtonsoft.Json;

namespace Noxel.Settings.Model;

/// <summary>What the player has chosen on this device. A stored record that lacks a value keeps the one of a new install.</summary>
public sealed class TechSettingsModel
{
    public const float AVERAGE_CAMERA_SENSITIVITY_VALUE = 5;

    private float _cameraSensitivity = AVERAGE_CAMERA_SENSITIVITY_VALUE;

    public bool SoundEnabled { get; set; } = true;
    public bool MusicEnabled { get; set; } = true;
    public bool AutosaveEnabled { get; set; } = true;

    /// <summary>Unknown until the player has chosen.</summary>
    public Lang UserLang { get; set; }
    public GraphicsQuality GraphicsQuality { get; set; }

    /// <summary>The factor on each movement of the view, from 1 to 10. Other values, say from a damaged file, could make looking around impossible.</summary>
    public float CameraSensitivity
    {
        get => _cameraSensitivity;
        set => _cameraSensitivity = value is >= 1 and <= 10 ? value : AVERAGE_CAMERA_SENSITIVITY_VALUE;
    }

    /// <summary>Games started on this device.</summary>
    public int PlayCount { get; set; }

    /// <summary>Whether the first game was begun, but neither the game nor its tutorial has ended.</summary>
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public bool FirstGameOpen { get; set; }

    [JsonIgnore] public bool IsFirstGame => PlayCount == 0 || FirstGameOpen;
}
