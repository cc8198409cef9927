namespace Noxel.Navigation;

public sealed class NavigationEvent(string name, bool showAdvice) : GameEvent(name)
{
    public const string MENU_SCREEN_LOADED = "menuScreenLoaded";

    /// <summary>Whether this is a good moment to offer the player to save his progress.</summary>
    public bool ShowAdvice { get; } = showAdvice;
}
