/*
 * Tests sign-in where the configured test account is refused, and where the server's answer is
 * incomplete.
 */
using Framework.Tests;

namespace Noxel.Tests.Game.Accounts;

/// <summary>The configuration asks for test accounts, which a server refuses unless it is started for trials.</summary>
public class FakeSignInTests : ServerFixture
{
    /// <summary>
    /// Puts two accounts ahead of the configured ones. The first becomes FAKE, listed before DEVICE
    /// below; the name "later" yields no account type and is left out without an error.
    /// </summary>
    protected override string Remote(string text) => text.Replace("<auth>", "<auth fakeAuth='true'>")
        .Replace("<activeAccounts>", "<activeAccounts><account name='fake' active='true'/><account name='later' active='true'/>");

    [Fact]
    public void A_refused_test_account_falls_back_to_the_device()
    {
        SignIn();
        Assert.Equal([AccountType.DEVICE], Get<IAuthFacade>().GetAccountList());
        Assert.Equal([AccountType.FAKE, AccountType.DEVICE], AuthFacadeImpl.ActiveAccountTypes);
    }

    [Theory]
    [InlineData("""{"resultCode":0}""")]
    [InlineData("""{"resultCode":0,"tokenInfo":{"payload":"p","expireTimeSec":9999}}""")]
    [InlineData("""{"resultCode":0,"authUser":{"id":"1","login":"l","password":"p"},"accountTypes":[1]}""")]
    public void An_answer_without_user_or_token_is_a_failure(string answer)
    {
        // Each answer reports success with resultCode 0 but lacks the user, the token or both. The
        // sign-in must fail and leave neither a session nor an authorized Api behind.
        using var server = new TestServer(_ => answer);
        Api.Init(server.Url, Get<NoxelTokenResolver>());
        Assert.Equal(AuthResultCode.AUTH_ERROR, Assert.IsType<AuthException>(Outcome(Auth.Authenticate(AccountType.DEVICE))).ResultCode);
        Assert.False(Get<IAuthFacade>().LoggedIn);
        Assert.False(Api.Authorized);
    }
}
