namespace Noxel.Navigation;

/// <summary>The ways into a level and out of it. What surrounds the house knows them.</summary>
public interface INavigation
{
    /// <summary>Resolves when the menu's screen is there.</summary>
    IPromise LoadMenuScreen(bool showAd, bool showAdvice);

    /// <summary>Resolves when the screen of a level is there. Its house is built afterwards.</summary>
    IPromise LoadLocationScreen();
}
