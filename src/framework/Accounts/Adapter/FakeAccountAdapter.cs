namespace Kessor.Auth.Adapter;

/// <summary>An account without any proof, for tests. Servers refuse it unless they are configured to accept it.</summary>
public sealed class FakeAccountAdapter : IAccountAdapter
{
    private readonly string _accountId = DeviceInfoService.GetDeviceUniqId();

    public void Configure(SceneObject container, Configuration configuration)
    {
    }

    public IPromise<AccountCredentials> SignIn() =>
        Promise<AccountCredentials>.Resolved(new AccountCredentials(_accountId, AccountType.FAKE));

    public IPromise SignOut() => Promise.Resolved();
}
