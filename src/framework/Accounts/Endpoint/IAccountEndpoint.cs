namespace Kessor.Auth.Endpoint;

/// <summary>
/// The server side of the accounts. A refusal comes as a result code; only a call that got no answer fails.
/// After each success the game's calls go out in the name of the returned user.
/// </summary>
public interface IAccountEndpoint
{
    IPromise<AuthResult> Register(AccountCredentials credentials);
    IPromise<AuthResult> Authenticate(AccountCredentials credentials);
    IPromise<LoginResult> Login(string login, string password);
    IPromise<AttachResult> Attach(string userId, AccountCredentials credentials);
    IPromise<bool> Detach(string userId, AccountType accountType);
    IPromise<AuthResult> Replace(string userId, AccountCredentials credentials);
    IPromise<bool> Revoke(AccountType accountType, AccountCredentials credentials);
}
