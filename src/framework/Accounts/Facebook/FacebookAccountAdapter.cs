/*
 * Offers FacebookDriver as an account adapter: it turns the driver's token and profile into
 * credentials and its errors into AdapterException, and passes the other calls straight on.
 */
namespace Kessor.Auth.Adapter;

public sealed class FacebookAccountAdapter : IAccountAdapter
{
    [Inject] private FacebookDriver _facebookDriver = null!;

    public bool LoggedIn => _facebookDriver.LoggedIn;

    public void Configure(SceneObject container, Configuration configuration) => _facebookDriver.Configure(configuration);

    /// <summary>
    /// Login comes first, as the credentials need the user id and the token; the profile is then
    /// added as further parameters. A failed profile request therefore fails the whole sign-in. The
    /// original error is kept as the inner exception, and Cancelled is true only for a
    /// FacebookException that says so.
    /// </summary>
    public IPromise<AccountCredentials> SignIn() => _facebookDriver.Login()
        .Then(token =>
        {
            var credentials = new AccountCredentials(token.UserId, AccountType.FACEBOOK, new() { ["token"] = token.Token });
            return _facebookDriver.GetUserInfo().Then(user =>
            {
                foreach (var (name, value) in user.ToMap()) credentials.AddParam(name, value);
                return credentials;
            });
        })
        .Catch(error => Promise<AccountCredentials>.Rejected(
            new AdapterException("auth fault", error, error is FacebookException { Cancelled: true })));

    public IPromise SignOut() => _facebookDriver.Logout();

    public IPromise<SocialFriends?> GetAppFriends() => _facebookDriver.GetAppFriends();

    public void LogPurchase(float amount, string currency, IReadOnlyDictionary<string, object>? parameters) =>
        _facebookDriver.LogPurchase(amount, currency, parameters);

    public void SendEvent(string eventId, float? valueToSum, IReadOnlyDictionary<string, object>? parameters) =>
        _facebookDriver.SendEvent(eventId, valueToSum, parameters);
}
