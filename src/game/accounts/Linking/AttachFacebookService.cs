/*
 * Links and unlinks the social network account through the auth facade, then updates the player's
 * own data and tells the listeners of UserService. Linking goes on to load the name from the
 * network and, if the player has none, to ask him for one. A failure at any of these steps makes
 * the facade forget the account, and the caller still gets the error.
 */
namespace Noxel.Auth;

public sealed class FacebookInfoService
{
    [Inject] private FacebookDriver _facebookDriver = null!;

    public IPromise<string> LoadFacebookName() => _facebookDriver.GetUserInfo().Then(user => $"{user.FirstName} {user.LastName}");
}

/// <summary>Links the social network whose friends the leaderboard shows.</summary>
public sealed class AttachFacebookService : GameEventDispatcher
{
    [Inject] private IAuthFacade _authFacade = null!;
    [Inject] private FacebookInfoService _facebookInfoService = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private SelfInfoService _selfInfoService = null!;
    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private UserService _userService = null!;

    /// <summary>Links the account. A player without a name is then asked for one; the dialog proposes his name in the social network.</summary>
    public IPromise AttachFacebook() => _authFacade.Attach(AccountType.FACEBOOK)
        .Then(() => Refresh(UserEvent.ATTACHED_FACEBOOK))
        .Then(_facebookInfoService.LoadFacebookName)
        .Then(name => _selfInfo.HasUserName ? Promise.Resolved() : AskName(name))
        .Catch(error => _authFacade.Forget(AccountType.FACEBOOK).Then(() => Promise.Rejected(error)));

    public IPromise DetachFacebook() => _authFacade.Detach(AccountType.FACEBOOK).Then(() => Refresh(UserEvent.DETACHED_FACEBOOK));

    /// <summary>
    /// The event follows the update, so that listeners find the new data in place.
    /// </summary>
    private IPromise Refresh(string eventName) => _selfInfoService.Update().Then(() => _userService.Dispatch(new UserEvent(eventName)));

    private IPromise AskName(string name)
    {
        // The player must be able to use the dialog, so a locked screen is opened for it; relock
        // runs once he has answered.
        var relock = _overlayManager.UnlockForDialog();
        return AccountNameDialog.Ask(_dialogManager.Require(), name).Then(_ => relock());
    }
}
