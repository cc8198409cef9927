/*
 * Tests the account facade without dialogs: attaching, detaching, revoking and replacing accounts.
 * The constructor allows developer accounts, so that FAKE can be linked, and signs in, so each
 * test starts with DEVICE as the only account.
 */
namespace Noxel.Tests.Game.Accounts;

public class LinkTests : ServerFixture
{
    public LinkTests() : base(devAccounts: true) => SignIn();

    private static IAuthFacade Facade => Get<IAuthFacade>();

    [Fact]
    public void A_linked_account_can_be_unlinked_but_the_last_one_stays()
    {
        Assert.Equal("can't unlink a single account", Outcome(Facade.Detach(AccountType.DEVICE))!.Message);
        Assert.Null(Outcome(Facade.Attach(AccountType.FAKE)));
        Assert.Equal([AccountType.DEVICE, AccountType.FAKE], Facade.GetAccountList());
        // Asked while two accounts are linked, so the rule about a single account can't be the
        // reason for the refusal.
        Assert.Equal("Account type: FACEBOOK not found in current user accounts", Outcome(Facade.Detach(AccountType.FACEBOOK))!.Message);

        // Revoking leaves the account linked; only detaching takes it off the list.
        Assert.Null(Outcome(Facade.Revoke(AccountType.FAKE)));
        Assert.True(Facade.HasAccount(AccountType.FAKE));
        Assert.Null(Outcome(Facade.Detach(AccountType.FAKE)));
        Assert.Equal([AccountType.DEVICE], Facade.GetAccountList());
    }

    [Fact]
    public void An_account_of_somebody_else_is_named_and_can_be_taken_over()
    {
        var me = Facade.GetAuthUser()!.Id;
        // Registers a second player under the same FAKE credentials that Attach will use, which
        // causes the conflict.
        var other = Wait(Get<IAccountEndpoint>().Register(new AccountCredentials(DeviceFacts.Id, AccountType.FAKE))).Value!.AuthUser!.Id;
        SignIn();

        var taken = Assert.IsType<AuthException>(Outcome(Facade.Attach(AccountType.FAKE)));
        Assert.Equal((AuthResultCode.ACCOUNT_ALREADY_REGISTERED, other), (taken.ResultCode, taken.UserId));
        Assert.False(Facade.HasAccount(AccountType.FAKE));

        // The exception carries the credentials that Replace needs. The account moves to the
        // current player, whose id stays the same.
        Assert.Null(Outcome(Facade.Replace(taken.Credentials!)));
        Assert.True(Facade.HasAccount(AccountType.FAKE));
        Assert.Equal(me, Facade.GetAuthUser()!.Id);
    }

    [Fact]
    public void Accounts_cannot_be_changed_without_a_stored_user()
    {
        Get<AuthUserService>().ClearAuthUser();
        // Building the array starts all four operations before the first result is checked.
        foreach (var operation in new[] { Facade.Attach(AccountType.FAKE), Facade.Detach(AccountType.FAKE), Facade.Replace(new AccountCredentials("x", AccountType.FAKE)), Facade.Revoke(AccountType.FAKE) })
            Assert.Equal(AuthResultCode.ACCOUNT_NOT_FOUND, Assert.IsType<AuthException>(Outcome(operation)).ResultCode);
        Assert.IsType<LoginException>(Outcome(Facade.Relogin()));
    }

    [Fact]
    public void A_kind_without_sign_in_fails_at_once() => Assert.Throws<KeyNotFoundException>(() => Facade.Attach(AccountType.VK));
}
