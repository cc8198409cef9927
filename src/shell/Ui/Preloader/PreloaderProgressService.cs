namespace Noxel.Core.UI.Overlay.Service;

/// <summary>Steps of the start report here what they have finished.</summary>
public sealed class PreloaderProgressService : SceneComponent
{
    private bool _authLoaded;
    private bool _userDataLoaded;

    public void CompleteAuth() => _authLoaded = true;

    public bool IsAuthenticated() => _authLoaded;

    public void CompleteLoadUserData() => _userDataLoaded = true;

    public bool IsUserDataLoaded() => _userDataLoaded;
}
