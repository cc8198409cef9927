/*
 * Tests how feature flags are loaded from the server and which players a flag admits.
 */
using Framework.Tests;

namespace Noxel.Tests.Game.Accounts;

public class FeatureTests : ServerFixture
{
    private static FeatureManager Features => Get<FeatureManager>();

    [Fact]
    public void The_server_switches_features()
    {
        SignIn();
        // Before the flags are loaded, this feature is just off. After loading, asking for an id
        // without a flag throws.
        Assert.False(Features.Check(GameFeature.SELECT_SKIN));
        Assert.Null(Outcome(Get<FeatureService>().Initialize()));
        Assert.True(Features.Check(GameFeature.SELECT_SKIN));
        Assert.True(Features.Check("dropItemsAfterDie"));
        Assert.False(Features.Check(GameFeature.TOP_FRIENDS));
        Assert.Equal("FeatureFlag id=later is not exists", Assert.Throws<ArgumentException>(() => Features.Check("later")).Message);
    }

    /// <summary>
    /// A disabled flag refuses even role 10. Without permissions a flag admits everybody, but one
    /// that names roles needs a user, so a null role is refused. Role 10 passes "admin" but not
    /// "Admin", as case counts. Of several names, one that fits is enough.
    /// </summary>
    [Theory]
    [InlineData(false, "", 10, false)]
    [InlineData(true, "", null, true)]
    [InlineData(true, "user", null, false)]
    [InlineData(true, "user", 0, true)]
    [InlineData(true, "admin", 0, false)]
    [InlineData(true, "admin", 10, true)]
    [InlineData(true, "Admin", 10, false)]
    [InlineData(true, "guest user", 0, true)]
    public void A_flag_admits_its_roles_and_higher_ones(bool enabled, string permissions, int? role, bool admitted)
    {
        Features.Add(new FeatureFlag("f", enabled, null, [.. permissions.Split(' ', StringSplitOptions.RemoveEmptyEntries)]));
        if (role != null) Get<SelfInfo>().User = new UserModel { Role = (AclRole)role };
        Assert.Equal(admitted, Features.Check("f"));
    }

    [Fact]
    public void Loading_fails_if_an_id_comes_twice()
    {
        using var server = new TestServer(_ => """{"featureFlags":[{"id":"a","enabled":true},{"id":"a","enabled":true}]}""");
        Api.Init(server.Url, Get<NoxelTokenResolver>());
        // This test doesn't sign in, so it sets a token by hand before the service calls the
        // server.
        Api.SetToken(new Token("t", 3600));
        Assert.Equal("FeatureFlag with id=a already exists", Outcome(Get<FeatureService>().Initialize())!.Message);
    }
}
