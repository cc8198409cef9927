/*
 * Checks the arrow that shows the player his way, by giving the NavigationController a target and
 * then reading which parts under NavigationContainer are active and how they are turned. The parts
 * follow a new target or a change in the player's state only after frames have run, so the tests
 * call Frames before they look. Hide, in contrast, is expected to work at once.
 */
namespace Noxel.Tests.Level.Actors.Player;

public sealed class HintArrowTests() : RoomFixture("")
{
    [Theory]
    [InlineData(0, 5, true)]
    [InlineData(4, 1, true)]
    [InlineData(-4, 1, true)]
    [InlineData(0.1f, -5, false)]
    [InlineData(-3, -4, false)]
    public void The_needle_points_ahead_or_says_that_the_way_leads_back(float x, float z, bool ahead)
    {
        // The player looks east, so that some ways lie across north, where angles jump from 360 to 0 degrees.
        Player.SetRotation(0, 90, 0);
        // The test data are seen from the player: x to his right, z ahead. Facing east, ahead is
        // +X and right is -Z, so (4, 1) becomes the world point (1, 0, -4).
        Player.NavigationController.NavigateToPoint(new Vector3(z, 0, -x));
        Frames(2);
        Assert.Equal((ahead, !ahead), Shown);
        // The straight needle points to the place. For a place behind the player a bent arrow is shown in its stead, mirrored for a turn to the right.
        var needle = Vector3.Transform(Vector3.UnitZ, Part("Arrow").Transform.LocalRotation);
        // The needle's rotation is local to the player, so it is compared with (x, z) and not with
        // the world point. A dot product above 0.99 allows about 8 degrees of error.
        if (ahead) Assert.True(Vector3.Dot(Vector3.Normalize(new(x, 0, z)), needle) > 0.99f);
        else Assert.Equal(x > 0, Vector3.Transform(Vector3.UnitY, Part("ReturnArrow").Transform.LocalRotation).Y < 0);
        Player.NavigationController.Hide();
        // The target is now the player's own place, which lies in no direction, so neither arrow
        // may show.
        Player.NavigationController.NavigateToPoint(default);
        Frames(2);
        Assert.Equal((false, false), Shown);
    }

    [Theory]
    [InlineData(3, true, false)]
    [InlineData(-3, false, true)]
    [InlineData(0.2f, false, false)]
    public void Stairs_stand_beside_the_needle_where_the_way_climbs(float rise, bool up, bool down)
    {
        // The target lies straight ahead and level in each case; only the rise given beside it
        // chooses the stairs. A rise of 0.2 is too little to count as climbing.
        Player.NavigationController.NavigateToPoint(new Vector3(0, 0, 4), rise);
        Frames(2);
        Assert.Equal((up, down), (Part("StairsUp").Active, Part("StairsDown").Active));
        Player.NavigationController.Hide();
        Assert.Equal((false, false), (Part("StairsUp").Active, Part("StairsDown").Active));
    }

    [Fact]
    public void A_player_who_is_seized_or_wakes_up_does_not_see_the_needle()
    {
        Player.NavigationController.NavigateToPoint(new Vector3(0, 0, 4), rise: 3);
        // The order matters: the second round shows that needle and stairs come back by
        // themselves, without a new call to NavigateToPoint.
        foreach (var carried in new[] { true, false })
        {
            Player.AnimationPlaying = carried;
            Frames(2);
            Assert.Equal((!carried, !carried), (Part("Arrow").Active, Part("StairsUp").Active));
        }
    }

    private (bool, bool) Shown => (Part("Arrow").Active, Part("ReturnArrow").Active);

    /// <summary>
    /// The parts have to be found while they are inactive too, since the tests also assert that
    /// they are hidden.
    /// </summary>
    private SceneObject Part(string name) => Player.Object.RequireChildRecursive("NavigationContainer", true).RequireChildRecursive(name, true);
}
