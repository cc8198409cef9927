using Newtonsoft.Json;

namespace Kessor.Auth.Model;

/// <summary>The server's user on this device, with the password that the server issued.</summary>
[JsonObject(ItemRequired = Required.Always)]
public sealed class AuthUser(string id, string login, string password)
{
    public string Id { get; } = id;
    public string Login { get; } = login;
    public string Password { get; } = password;
}
