namespace Noxel.Core.UI.Overlay.Service;

/// <summary>Remembers which parts of the start are finished, as its steps report them.</summary>
public sealed class PreloaderProgressService : SceneComponent
{
    private bool _authLoaded;
    private bool _userDataLoaded;

    public void CompleteAuth() => _authLoaded = true;

    public bool IsAuthenticated() => _authLoaded;

    public void CompleteLoadUserData() => _userDataLoaded = true;

    public bool IsUserDataLoaded() => _userDataLoaded;
}
