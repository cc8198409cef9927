using System.Net;
using System.Text.Json;

namespace GameServer.Tests;

internal sealed record Reply(HttpStatusCode Status, string Text)
{
    public JsonElement Json => JsonDocument.Parse(Text).RootElement;

    /// <summary>The error code of a refused call.</summary>
    public int Code => Json.GetProperty("c").GetInt32();
}

/// <summary>Calls the server as the game does.</summary>
internal sealed class GameClient(string address, string deviceSecret, string device = "device-1") : IDisposable
{
    private readonly HttpClient _http = new() { BaseAddress = new Uri(address) };

    public string? Token { get; set; }
    public long Id { get; private set; }
    public string Login { get; private set; } = "";
    public string Password { get; private set; } = "";

    /// <summary>Sent with every call when set, so that the next call is a resend.</summary>
    public string? CallId { get; set; }

    public (string, object)[] DeviceProof => [("accountId", device), ("accountType", 1), ("version", "1.0.0"), ("deviceToken", Secrets.Md5($"{device}_{deviceSecret}"))];

    public async Task<GameClient> Register()
    {
        Accept(await Call("auth/register", [.. DeviceProof, ("platform", 2), ("deviceInfoDto", "{}")]));
        return this;
    }

    /// <summary>Signs in as one of the people of the server's own network.</summary>
    public async Task<(string, object)[]> NetworkProof(string person)
    {
        var login = await Call("network/login", ("personId", person));
        return [("accountId", person), ("accountType", 4), ("token", login.GetProperty("token").GetString()!)];
    }

    public async Task SignIn() => Accept(await Call("auth/authenticate", DeviceProof));

    public async Task<Reply> Send(string path, params (string Name, object Value)[] fields)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, "/" + path)
        {
            Content = new FormUrlEncodedContent(fields.Select(f => KeyValuePair.Create(f.Name, Convert.ToString(f.Value, System.Globalization.CultureInfo.InvariantCulture)!))),
        };
        if (CallId != null)
            request.Headers.Add("X-Call-Id", CallId);
        return await Send(request);
    }

    public async Task<Reply> Send(HttpRequestMessage request)
    {
        if (Token != null)
            request.Headers.Add("Authorization", "Bearer " + Token);
        using var response = await _http.SendAsync(request);
        Assert.Equal("application/json", response.Content.Headers.ContentType?.MediaType);
        return new Reply(response.StatusCode, await response.Content.ReadAsStringAsync());
    }

    /// <summary>A call that must succeed.</summary>
    public async Task<JsonElement> Call(string path, params (string, object)[] fields)
    {
        var reply = await Send(path, fields);
        Assert.True(reply.Status == HttpStatusCode.OK, $"{path}: {reply.Status} {reply.Text}");
        return reply.Json;
    }

    /// <summary>The code of a call that must fail.</summary>
    public async Task<int> Refused(string path, params (string, object)[] fields)
    {
        var reply = await Send(path, fields);
        Assert.True((int)reply.Status >= 400, $"{path}: {reply.Status} {reply.Text}");
        return reply.Code;
    }

    public async Task<bool> Agrees(string path, params (string, object)[] fields) => (await Call(path, fields)).GetBoolean();

    public async Task<int> Buttons() => (await Call("user/me")).GetProperty("money").GetProperty("buttons").GetInt32();

    public Task<string> Get(string path) => _http.GetStringAsync(path);

    public void Dispose() => _http.Dispose();

    private void Accept(JsonElement answer)
    {
        Assert.Equal(0, answer.GetProperty("resultCode").GetInt32());
        Token = answer.GetProperty("tokenInfo").GetProperty("payload").GetString();
        var user = answer.GetProperty("authUser");
        Id = long.Parse(user.GetProperty("id").GetString()!);
        Login = user.GetProperty("login").GetString()!;
        Password = user.GetProperty("password").GetString()!;
    }
}
