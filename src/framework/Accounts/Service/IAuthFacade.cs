namespace Kessor.Auth.Service;

/// <summary>Signs the player in, and links outside accounts to the signed-in user.</summary>
public interface IAuthFacade
{
    /// <summary>Logs in again as the stored user.</summary>
    IPromise Relogin();

    /// <summary>Makes a new user for the account.</summary>
    IPromise Register(AccountType type);

    /// <summary>Becomes the user who owns the account.</summary>
    IPromise Authenticate(AccountType type);

    /// <summary>The same with an account that the player has just shown to be theirs. Who can't is still who they were.</summary>
    IPromise Authenticate(AccountCredentials credentials);

    /// <summary>When another user owns the account, the failure names both.</summary>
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
