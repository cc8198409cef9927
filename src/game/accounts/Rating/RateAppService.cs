namespace Noxel.RateApp;

/// <summary>Asks players who have played to rate the game in the store, until they agree.</summary>
public sealed class RateAppService
{
    [Inject] private RateAppInfoRepository _rateAppInfoRepository = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private LinkService _linkService = null!;

    /// <summary>Resolves with true when the player need not be asked, and with false after his answer.</summary>
    public IPromise<bool> ShowRateDialog()
    {
        var info = _rateAppInfoRepository.Get() ?? new RateAppInfo();
        if (!CanShow(info)) return Promise<bool>.Resolved(true);

        info.Reset();
        var answered = new Promise<bool>();
        _dialogService.Confirm("#dlgRateApp_lblRateAppTitle", "#dlgRateApp_lblRateAppDescription", result =>
        {
            if (result == ConfirmDialog.ConfirmResult.YES)
            {
                info.Rated = true;
                _linkService.NavigateToStore();
            }
            _rateAppInfoRepository.Set(info);
            answered.Resolve(false);
        });
        return answered;
    }

    public bool CanShow(RateAppInfo info) =>
        Config.AskForRating && !info.IsValidRateTime(1) && !info.Rated && _techSettingsService.CurrentTechSettings.PlayCount > 0;
}
