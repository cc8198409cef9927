namespace Kessor.Auth.Service;

/// <summary>Signs in and out at the providers. Their adapters may add components to its scene object.</summary>
public sealed class AccountAdapterManager : SceneComponent
{
    [Inject] private AccountAdapterFactory _accountAdapterFactory = null!;

    public void Configure(Configuration configuration) => _accountAdapterFactory.Configure(Object, configuration);

    /// <summary>The promise fails with a <see cref="SignInException"/>; the call throws for a kind of account that has no adapter.</summary>
    public IPromise<AccountCredentials> SignIn(AccountType type) =>
        GetAdapter(type).SignIn().Catch(error => Promise<AccountCredentials>.Rejected(Describe(error, type)));

    public IAccountAdapter GetAdapter(AccountType type) => _accountAdapterFactory.GetAdapter(type);

    public IPromise SignOut(AccountType type) => GetAdapter(type).SignOut();

    public IPromise SignOutAll(AccountType? except = null)
    {
        var stays = except is { } type ? GetAdapter(type) : null;
        return Promise.All(_accountAdapterFactory.Adapters.Where(adapter => adapter != stays).Select(adapter => adapter.SignOut()));
    }

    private static SignInException Describe(System.Exception error, AccountType type) => error is AdapterException { Cancelled: true }
        ? new SignInException(SignInException.CANCELLED, $"Client account sign in cancelled. AccountType={type}")
        : new SignInException(SignInException.FAIL, $"Client account sign in fault. AccountType={type}", error);
}
