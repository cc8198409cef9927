/*
 * Checks how a device gets its user and keeps it through refused logins, lost servers, ended
 * tokens and damaged records. Auth.Login uses the stored user and password if there are any, and
 * otherwise signs in by the device. The tests bring one of these parts into a bad state after a
 * good SignIn, then sign in or call the server again and compare the stored user with the one from
 * before.
 */
using Framework.Tests;

namespace Noxel.Tests.Game.Accounts;

public class SignInTests : ServerFixture
{
    /// <summary>
    /// Reads the store at each use, so a value kept in a variable can be compared with what is
    /// stored later.
    /// </summary>
    private static AuthUser User => Get<AuthUserService>().GetAuthUser()!;

    [Fact]
    public void The_first_start_makes_a_user_and_the_next_ones_find_it_again()
    {
        SignIn();
        var first = User;
        Assert.Equal([AccountType.DEVICE], Get<IAuthFacade>().GetAccountList());
        Assert.Equal(first.Id, $"{Wait(Get<UserEndpoint>().GetMe()).Value!.User.Id}");

        SignIn();
        Assert.Equal(first.Id, User.Id);
        // With nothing stored, the device itself must lead the server to the same user.
        Get<AuthUserService>().ClearAuthUser();
        SignIn();
        Assert.Equal(first.Id, User.Id);
    }

    [Fact]
    public void A_refused_login_falls_back_to_the_device()
    {
        SignIn();
        var (id, password) = (User.Id, User.Password);
        // The right id with a wrong password makes the server refuse the login. Signing in by the
        // device then brings back the old id and password.
        Get<AuthUserService>().SaveAuthUser(new AuthUser(id, User.Login, "wrong"));
        SignIn();
        Assert.Equal((id, password), (User.Id, User.Password));
        Assert.Contains(Log.Texts, text => text.StartsWith("Warn: login failed. trying to do auth signin code = INVALID_PASSWORD"));
    }

    [Fact]
    public void The_stored_user_is_kept_if_the_server_does_not_answer()
    {
        SignIn();
        var id = User.Id;
        StopServer();
        Assert.IsType<ApiException>(Outcome(Auth.Login()));
        Assert.Equal(id, User.Id);

        // Now there is neither a stored user nor a server, so the login cannot fall back on
        // anything.
        Get<AuthUserService>().ClearAuthUser();
        Assert.IsType<ApiException>(Outcome(Auth.Login()));
        Assert.False(Get<IAuthFacade>().LoggedIn);
    }

    /// <summary>
    /// The answers lack both token and user, the token, the user, or are no valid JSON. The first
    /// three report result code 0, so the code alone must not be taken as success.
    /// </summary>
    [Theory]
    [InlineData("""{"resultCode":0}""")]
    [InlineData("""{"resultCode":0,"authUser":{"id":"1","login":"l","password":"p"}}""")]
    [InlineData("""{"resultCode":0,"token":{"payload":"p","expireTimeSec":9999}}""")]
    [InlineData("{")]
    public void The_stored_user_is_kept_if_the_answer_to_the_login_is_broken(string answer)
    {
        SignIn();
        var password = User.Password;
        using var server = new TestServer(_ => answer);
        Api.Init(server.Url, Get<NoxelTokenResolver>());
        Assert.IsType<ApiException>(Outcome(Auth.Login()));
        Assert.Equal(password, User.Password);
    }

    [Fact]
    public void An_ending_token_is_renewed_with_the_stored_password()
    {
        SignIn();
        // With 30 seconds left, the token counts as ending and is renewed before use. The second
        // round removes the stored user, so the renewal itself fails and its message shows that it
        // was tried.
        Api.SetToken(new Token("old", 30));
        Assert.Null(Outcome(Get<UserEndpoint>().GetMe()));
        Api.SetToken(new Token("old", 30));
        Get<AuthUserService>().ClearAuthUser();
        Assert.Equal("auth user not found", Outcome(Get<UserEndpoint>().GetMe())!.Message);
    }

    [Fact]
    public void A_token_that_the_server_does_not_know_is_renewed_with_the_stored_password()
    {
        SignIn();
        // This token has an hour left, so nothing but the server's refusal can cause the renewal.
        Api.SetToken(new Token("of another server", 3600));
        Assert.Null(Outcome(Get<UserEndpoint>().GetMe()));
        Assert.Null(Outcome(Get<UserEndpoint>().GetMe()));
        // The first SignIn had no stored user and made no such request. The one counted here is
        // the renewal, and the second GetMe already uses the new token.
        Assert.Single(Log.Texts, text => text.StartsWith("Trace: Api request done [auth/login]"));
    }

    [Theory]
    [InlineData("{")]
    [InlineData("{}")]
    [InlineData(null)]
    public void A_damaged_account_record_is_replaced(string? record)
    {
        SignIn();
        var id = User.Id;
        // In the null case the stored user stays whole and only the account list below is damaged.
        if (record != null) SecretStore.Set(AuthUserRepository.REPOSITORY_KEY, record);
        KeyStore.Set(AccountRepository.REPOSITORY_KEY, "{");
        SignIn();
        Assert.Equal(id, User.Id);
        Assert.True(Get<IAuthFacade>().HasAccount(AccountType.DEVICE));
    }

    [Fact]
    public void Secrets_stay_out_of_the_log_and_out_of_the_plain_settings()
    {
        SignIn();
        // The second SignIn logs in with the stored password, so that request is in the log as
        // well as the first sign-in.
        SignIn();
        KeyStore.Save();
        string[] secrets = [User.Password, Server.Secrets.DeviceSecret, DeviceFacts.Id];
        // The properties of each record are searched too, since a secret could be there without
        // showing in the message.
        var seen = string.Join('\n', Log.Events.Select(e => $"{e.FormattedMessage} {string.Join(' ', e.Properties.Values)}"))
            + string.Concat(Directory.GetFiles(DataFolder).Select(File.ReadAllText));
        // Proves that the login was logged at all; an empty log would pass the next check.
        Assert.Contains("auth/login", seen);
        Assert.All(secrets, secret => Assert.DoesNotContain(secret, seen));
    }

    [Fact]
    public void Accounts_that_the_configuration_does_not_allow_are_refused_at_once()
    {
        SignIn();
        foreach (var operation in new[] { Get<IAuthFacade>().Register(AccountType.FACEBOOK), Get<IAuthFacade>().Authenticate(AccountType.FACEBOOK) })
            Assert.Equal(AuthResultCode.AUTH_ERROR, Assert.IsType<AuthException>(Outcome(operation)).ResultCode);
        Assert.True(Get<IAuthFacade>().LoggedIn);
    }
}
