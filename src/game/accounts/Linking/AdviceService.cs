/*
 * Offers the player a dialog about linking an account, and opens the settings menu if he agrees.
 * ShowAccountAdvice first asks AttachAccountService whether the offer makes sense for him, then
 * compares the stored time of the last question with the clock. Both checks must pass before the
 * time is renewed and the dialog opens.
 */
namespace Noxel.Auth;

/// <summary>When the player was last asked to link an account, by the device's clock.</summary>
public sealed class AccountAdviceInfo
{
    public DateTime LastShowTime { get; set; } = Clock.Now;

    public void Reset() => LastShowTime = Clock.Now;

    /// <summary>
    /// Needs strictly more than the given days: asked on Monday at 10:00 with days = 1, the result
    /// is false up to Tuesday 10:00 and true after it.
    /// </summary>
    public bool CanShowAdvice(int days) => LastShowTime.AddDays(days) < Clock.Now;
}

public sealed class AccountAdviceInfoRepository() : DereDud.Repository.LocalPrefsSingleRepository<AccountAdviceInfo>("accountAdvice");

/// <summary>Asks players without a lasting account once a day whether they want to link one.</summary>
public sealed class AdviceService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<AdviceService>();

    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private IoCProvider<AttachAccountService> _attachAccountService = null!;
    [Inject] private AccountAdviceInfoRepository _accountAdviceInfoRepository = null!;
    [Inject] private DialogService _dialogService = null!;

    public void ShowAccountAdvice()
    {
        if (!_attachAccountService.Require().CanShowAccountAdvice() || !CanShowAdvice()) return;
        var info = _accountAdviceInfoRepository.Get() ?? new AccountAdviceInfo();
        // Renewed and saved before the dialog opens, so that a refusal counts as asked, too.
        info.Reset();
        _accountAdviceInfoRepository.Set(info);
        _dialogService.Confirm("#warnTitle", "#ratingExitAccountAdvice", answer =>
        {
            if (answer == ConfirmDialog.ConfirmResult.YES) _dialogManager.Require().ShowModal<PlayerSettingsMenuDialog>(true);
        });
    }

    public bool CanShowAdvice()
    {
        // Nothing stored means the player wasn't asked yet, so the question may come at once.
        if (_accountAdviceInfoRepository.Get() is not { } info) return true;
        _logger.Trace($"Date of last showing account advice {info.LastShowTime}");
        return info.CanShowAdvice(1);
    }
}

public sealed class AdviceModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<AccountAdviceInfoRepository>();
        container.RegisterSingleton<AdviceService>();
    }
}
