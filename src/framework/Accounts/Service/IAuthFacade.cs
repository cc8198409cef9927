namespace Kessor.Auth.Service;

/// <summary>Signs the player in, and links outside accounts to the signed-in user.</summary>
public interface IAuthFacade
{
    /// <summary>Logs in again as the stored user.</summary>
    IPromise Relogin();

    /// <summary>Makes a new user for the account.</summary>
    IPromise Register(AccountType type);

    /// <summary>Signs in as the user who owns the account.</summary>
    IPromise Authenticate(AccountType type);

    /// <summary>Signs in with an account that the player has already proved to own. After a failure the player is still signed in as before.</summary>
    IPromise Authenticate(AccountCredentials credentials);

    /// <summary>Links an account. When another user owns it, the <see cref="AuthException"/> holds that user's id and the account's credentials.</summary>
    IPromise Attach(AccountType type);

    /// <summary>Signs out at a provider whose account is not linked, so that the next attempt may choose another one.</summary>
    IPromise Forget(AccountType type);

    IPromise Detach(AccountType type);

    IPromise Revoke(AccountType type);

    bool LoggedIn { get; }

    /// <summary>Moves an account of another user to the signed-in one.</summary>
    IPromise Replace(AccountCredentials credentials);

    bool HasAccount(AccountType type);

    List<AccountType>? GetAccountList();

    AuthUser? GetAuthUser();
}
