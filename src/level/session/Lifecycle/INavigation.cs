namespace Noxel.Navigation;

/// <summary>The ways into a level and out of it, implemented by the part of the game that surrounds the house.</summary>
public interface INavigation
{
    /// <summary>Resolves when the menu's screen is there.</summary>
    IPromise LoadMenuScreen(bool showAd, bool showAdvice);

    /// <summary>Resolves when the screen of a level is there. Its house is built afterwards.</summary>
    IPromise LoadLocationScreen();
}
