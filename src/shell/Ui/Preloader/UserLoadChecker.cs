/*
 * Reports all or nothing: 100 once PreloaderProgressService has been told that the user data is
 * loaded, else 0.
 */
namespace Noxel.Core.UI.Overlay.Loaders;

public sealed class UserLoadChecker : BaseLoadChecker
{
    [Inject] private PreloaderProgressService _preloaderProgressService = null!;

    public override int CurrentProgress => _preloaderProgressService.IsUserDataLoaded() ? 100 : 0;

    protected override string MessageKey => "#pnlPreloader_lblProgressUser";
}
