namespace Noxel.Settings.Event;

/// <summary>A setting may have changed; listeners read them anew.</summary>
public sealed class SettingsEvent() : GameEvent(CHANGED)
{
    public const string CHANGED = "settingsChanged";
}
