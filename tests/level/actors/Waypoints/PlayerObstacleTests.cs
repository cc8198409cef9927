namespace Noxel.Tests.Level.Actors.Waypoints;

public sealed class PlayerObstacleTests() : RoomFixture("""
    <object name="pfLow" layer="17">
      <Transform position="0 1 3.5"/><PrefabModel objectType="PLAYER_OBSTACLE"/><NavObstacle size="14 2.2 0.4" agents="Humanoid"/>
      <object name="ExtrusivePlayerObstacle"><NavObstacle size="14 2.2 0.4" agents="Humanoid"/></object>
    </object>
    """)
{
    [Fact]
    public void A_low_passage_opens_half_a_second_after_the_player_has_crouched()
    {
        Assert.Equal((true, true), Shut);
        Player.Mode = PlayerMode.SIT;
        Seconds(0.3f);
        Assert.Equal((true, false), Shut);
        // If the player changes his mind, the half second begins anew.
        Player.Mode = PlayerMode.STAND;
        Seconds(0.3f);
        Assert.Equal((true, true), Shut);
        Player.Mode = PlayerMode.SIT;
        Seconds(0.6f);
        Assert.Equal((false, false), Shut);
    }

    /// <summary>Whether the passage is shut for ways, and whether it pushes the player out.</summary>
    private static (bool, bool) Shut
    {
        get
        {
            var place = House.PlayerObstacles.Single().Object;
            return (place.Get<NavObstacle>()!.Enabled, place.Children.Single().Get<NavObstacle>()!.Enabled);
        }
    }
}
