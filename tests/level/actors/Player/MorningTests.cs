namespace Noxel.Tests.Level.Actors.Player;

public sealed class MorningTests() : RoomFixture("")
{
    protected override IDrawBackend Draw { get; } = new BlindBackend();

    [Fact]
    public void The_day_does_not_begin_behind_the_loading_picture()
    {
        var begun = () => Scenes.FindFirst<BlackIterationScreenEffect>() != null;
        for (var i = 0; i < 500; i++)
        {
            // A new mesh in each frame keeps the game loading.
            new SceneObject("Late").Add<MeshRenderer>();
            if (i == 0) Get<PlayerService>().PlayStartAnimation().Done();
            Host.Frame();
            Assert.False(begun());
        }
        Assert.True(Host.RunUntil(begun, 1));
    }

    /// <summary>Draws nothing, but lets cameras work as in a window.</summary>
    internal sealed class BlindBackend : IDrawBackend
    {
        public void Draw(FrameView view)
        {
        }
    }
}
