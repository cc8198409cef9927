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

    IPromise Attach(AccountType type);

    IPromise Detach(AccountType type);

    IPromise Revoke(AccountType type);

    bool LoggedIn { get; }

    /// <summary>Moves an account of another user to the signed-in one.</summary>
    IPromise Replace(AccountType type);

    bool HasAccount(AccountType type);

    List<AccountType>? GetAccountList();

    AuthUser? GetAuthUser();
}
