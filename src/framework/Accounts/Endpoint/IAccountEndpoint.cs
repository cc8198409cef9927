namespace Kessor.Auth.Endpoint;

/// <summary>
/// The game server's part in accounts. When the server refuses something, the result has a code; a promise is rejected only
/// when no answer came. After each success, further calls to the server are made as the returned user.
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
