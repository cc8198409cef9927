namespace Noxel.Tests.Level.Actors.Player;

public sealed class FurnitureSightTests : QuietNightFixture
{
    /// <summary>The chair's solid shape has no arms, so a ray from crouching eyes passes.</summary>
    [Fact]
    public void An_armchair_hides_what_stands_behind_it()
    {
        var sight = new FurnitureSight();
        sight.Learn(House.Object);
        var vanity = new Vector3(-13.4f, 3.5f, -2.35f);
        Assert.True(sight.Hides(new Vector3(-15.5f, 4.25f, -4.1f), vanity));
        Assert.False(sight.Hides(new Vector3(-13.2f, 4.25f, -3.6f), vanity));
    }
}
