namespace Noxel.Tests.Level.Actors.Player;

public sealed class HintArrowTests() : RoomFixture("")
{
    [Theory]
    [InlineData(0, 5, true)]
    [InlineData(4, 1, true)]
    [InlineData(-4, 1, true)]
    [InlineData(0.1f, -5, false)]
    [InlineData(-3, -4, false)]
    public void It_points_ahead_or_says_that_the_way_leads_back(float x, float z, bool ahead)
    {
        // North is where the numbers of a circle meet.
        Player.SetRotation(0, 90, 0);
        Player.NavigationController.NavigateToPoint(new Vector3(z, 0, -x));
        Frames(2);
        Assert.Equal((ahead, !ahead), Shown);
        if (ahead) Assert.True(Vector3.Dot(Vector3.Normalize(new(z, 0, -x)), Part("Arrow").Transform.Forward) < -0.95f);
        Player.NavigationController.Hide();
        Player.NavigationController.NavigateToPoint(default);
        Frames(2);
        Assert.Equal((false, false), Shown);
    }

    private (bool, bool) Shown => (Part("Arrow").Active, Part("ReturnArrow").Active);

    private SceneObject Part(string name) => Player.Object.RequireChildRecursive("NavigationContainer", true).RequireChildRecursive(name, true);
}
