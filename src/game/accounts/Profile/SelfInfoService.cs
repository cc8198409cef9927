/*
 * Copies the server's answer about the signed-in player into the shared SelfInfo and then tells
 * the listeners of money, user and VIP. UserLoadFilter calls Update at the start, VipService after
 * a purchase that was already booked, and Configure subscribes it to confirmed purchases. A failed
 * load never reaches UpdateUser, so nothing is half written.
 */
namespace Noxel.User;

/// <summary>Loads the signed-in player's profile and raises events about its parts.</summary>
public sealed class SelfInfoService : IConfigurable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SelfInfoService>();

    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private UserEndpoint _userEndpoint = null!;
    [Inject] private UserService _userService = null!;
    [Inject] private MoneyService _moneyService = null!;
    [Inject] private IoCProvider<VipService> _vipService = null!;
    [Inject] private BillingService _billingService = null!;
    [Inject] private IoCProvider<IAuthFacade> _authFacade = null!;

    public void Configure() => _billingService.AddListener<BillingPurchaseEvent>(BillingPurchaseEvent.CONFIRMED,
        _ => Update().Catch(error => _logger.Warn("The profile could not be loaded after a purchase", error)).Done());

    /// <summary>Loads the profile again. If that fails, the profile stays as it was.</summary>
    public IPromise Update() => _userEndpoint.GetMe().Then(dto =>
    {
        UpdateUser(dto);
        LoggerConfigurator.AddParam("userId", dto.User.Id);
    });

    public void UpdateUser(SelfInfoDto dto)
    {
        _selfInfo.User = dto.User;
        // Comes from the linked accounts known to the auth facade, not from the answer.
        _selfInfo.FacebookAttached = _authFacade.Require().HasAccount(AccountType.FACEBOOK);
        _selfInfo.RatingInfo = dto.Rating;
        // Cleared first because a profile without VIP returns early below and would otherwise keep
        // the old status.
        _selfInfo.VipInfo = null;
        _selfInfo.Money = dto.Money;
        // Raised only after user, rating and money are filled, so that listeners read the new
        // values.
        _moneyService.Dispatch(new MoneyEvent(MoneyEvent.UPDATED));
        _userService.Dispatch(new UserEvent(UserEvent.UPDATED));
        if (dto.VipInfo == null) return;
        _selfInfo.VipInfo = VipInfo.FromDto(dto.VipInfo);
        _vipService.Require().Dispatch(new VipEvent(VipEvent.CHANGED));
    }
}
