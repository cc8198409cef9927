namespace Noxel.Settings.Event;

/// <summary>Some setting may have changed; listeners read the settings anew.</summary>
public sealed class SettingsEvent() : GameEvent(CHANGED)
{
    public const string CHANGED = "settingsChanged";
}
