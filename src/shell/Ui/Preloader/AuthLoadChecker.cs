/*
 * Reports all or nothing: 100 once PreloaderProgressService has been told that authentication is
 * complete, 0 until then.
 */
namespace Noxel.Core.UI.Overlay.Loaders;

public sealed class AuthLoadChecker : BaseLoadChecker
{
    [Inject] private PreloaderProgressService _preloaderProgressService = null!;

    public override int CurrentProgress => _preloaderProgressService.IsAuthenticated() ? 100 : 0;

    protected override string MessageKey => "#pnlPreloader_lblProgressAuth";
}
