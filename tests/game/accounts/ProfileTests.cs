/*
 * Checks how the player's data travels from the server into the game: SelfInfoService.Update
 * fetches it, and the results are then read from SelfInfo and MoneyService or heard by listeners.
 * The first test talks to the fixture's real server and has to sign in first. The listener test
 * goes through Load, which points the client at a short-lived server with a fixed answer and a
 * token set by hand, so it needs no login. The money and role tests work on local values alone.
 */
using Framework.Tests;

namespace Noxel.Tests.Game.Accounts;

public class ProfileTests : ServerFixture
{
    private static SelfInfo Me => Get<SelfInfo>();

    [Fact]
    public void The_profile_comes_from_the_server_and_follows_its_changes()
    {
        Assert.False(Me.LoggedIdn);
        SignIn();
        Assert.Null(Outcome(Get<SelfInfoService>().Update()));
        Assert.True(Me.LoggedIdn);
        Assert.False(Me.HasUserName || Me.VipActive || Me.HasRating || Me.FacebookAttached);
        Assert.Equal(50, Get<MoneyService>().Money);

        // A refused name is an ordinary answer of false, not an error, so the value is checked
        // here and not the outcome.
        Assert.False(Wait(Get<UserService>().ChangeName("x")).Value);
        Assert.True(Wait(Get<UserService>().ChangeName("Ann")).Value);
        Assert.False(Wait(Get<UserService>().IsRoleAllowed(AclRole.ADMIN)).Value);
        Assert.Null(Outcome(Get<SelfInfoService>().Update()));
        Assert.Equal("Ann", Me.User!.Name);

        StopServer();
        // The name is changed locally so that the last check can tell a failed update that leaves
        // the user alone from one that writes "Ann" back.
        Me.User.Name = "Bob";
        Api.SetToken(new Token("ended", 0));
        Assert.NotNull(Outcome(Get<SelfInfoService>().Update()));
        Assert.Equal("Bob", Me.User.Name);
    }

    [Fact]
    public void Listeners_hear_of_money_the_user_and_VIP_in_this_order()
    {
        var end = DateTimeOffset.UtcNow.AddHours(1).ToUnixTimeSeconds();
        var heard = new List<string>();
        Get<MoneyService>().AddListener(MoneyEvent.UPDATED, evt => heard.Add(evt.Name));
        Get<UserService>().AddListener(UserEvent.UPDATED, evt => heard.Add(evt.Name));
        Get<VipService>().AddListener(VipEvent.CHANGED, evt => heard.Add(evt.Name));
        // The added text begins with a comma because Load puts it straight after the money object.
        // The finish time is an hour ahead, so VIP counts as active.
        Load($$""","vipInfo":{"finishTime":{{end}}}""");
        Assert.Equal(["moneyUpdated", "userUpdated", "vipChangedEvent"], heard);
        Assert.True(Me.VipActive);

        heard.Clear();
        // Without vipInfo in the answer VipInfo becomes null again, yet no VIP event is heard.
        Load("");
        Assert.Equal(["moneyUpdated", "userUpdated"], heard);
        Assert.Null(Me.VipInfo);

        // An hour ahead minus 7200 seconds is an hour ago: the VIP record exists but has run out.
        Load($$""","vipInfo":{"finishTime":{{end - 7200}}}""");
        Assert.False(Me.VipActive);
    }

    [Fact]
    public void Money_is_never_spent_twice()
    {
        var money = Get<MoneyService>();
        // Added before the listener, so it isn't counted. From 5, taking 0, -5 or 6 must change
        // nothing and stay silent; taking 5 leaves 0 and is heard once.
        money.Add(5);
        var changes = 0;
        money.AddListener(MoneyEvent.UPDATED, _ => changes++);
        money.Sub(0);
        money.Sub(-5);
        money.Sub(6);
        Assert.Equal((5, 0), (money.Money, changes));
        money.Sub(5);
        Assert.Equal((0, 1), (money.Money, changes));
    }

    [Theory]
    [InlineData(10, "admin")]
    [InlineData(0, "user")]
    [InlineData(5, "")]
    public void Roles_have_names(int role, string name)
    {
        // Role 5 has no name and gives an empty text, which must not count as a known name either.
        // Names are matched by exact case.
        Assert.Equal(name, ((AclRole)role).GetName());
        Assert.Equal(name.Length > 0, AclRoleExtensions.ContainsName(name));
        Assert.False(AclRoleExtensions.ContainsName(name.ToUpperInvariant()));
    }

    private void Load(string more)
    {
        using var server = new TestServer(_ => $$"""{"user":{"id":7,"role":0,"country":"LV"},"rating":{"rating":3},"money":{"buttons":9}{{more}}}""");
        Api.Init(server.Url, Get<NoxelTokenResolver>());
        Api.SetToken(new Token("t", 3600));
        Assert.Null(Outcome(Get<SelfInfoService>().Update()));
        Assert.Equal((7, 9, true), (Me.User!.Id, Me.Money.Buttons, Me.HasRating));
    }
}
