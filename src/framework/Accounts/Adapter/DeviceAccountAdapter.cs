/*
 * Signs in without asking the player, with the device's id as the account id and a token derived
 * from it. Configure must run first, since it reads the key that goes into the token.
 */
namespace Kessor.Auth.Adapter;

/// <summary>The account that every player has from the first start: the device itself.</summary>
public sealed class DeviceAccountAdapter : IAccountAdapter
{
    private string _secretKey = "";

    public void Configure(SceneObject container, Configuration configuration) =>
        _secretKey = configuration.GetString("device.secretKey") ?? "";

    public IPromise<AccountCredentials> SignIn()
    {
        var id = DeviceInfoService.GetDeviceUniqId();
        return Promise<AccountCredentials>.Resolved(new AccountCredentials(id, AccountType.DEVICE, new() { ["deviceToken"] = GenerateToken(id) }));
    }

    public IPromise SignOut() => Promise.Resolved();

    /// <summary>
    /// For the id "abc" and the key "k", the text that is hashed is "abc_k".
    /// </summary>
    private string GenerateToken(string id) => HashUtils.MakeMd5($"{id}_{_secretKey}");
}
