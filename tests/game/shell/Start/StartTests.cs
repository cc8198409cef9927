/*
 * Starts the whole game against a real server and waits until its filters are initialized.
 */
using Engine;

namespace Noxel.Tests.Shell;

public class StartTests
{
    [Fact]
    public void The_game_starts()
    {
        using var run = new GameRun();
        Assert.True(run.Until(() => GameApplication.Instance.OrNull()?.FiltersInited == true));
    }
}
