namespace Noxel.Core.UI.Overlay.Model;

/// <summary>What the player waits for while the preloader is shown.</summary>
public enum PreloaderType
{
    LOAD_LOCATION = 0,
    START_GAME = 1,
}
