/*
 * Checks how a panel loader stacks the panels queued with Add and what it does when its screen
 * object is destroyed before they arrive. A load is started once, then the host runs until the
 * loader is no longer alive.
 */
namespace Noxel.Tests.Shell.Ui;

public class PanelLoaderTests : UiFixture
{
    [Fact]
    public void Panels_lie_over_each_other_in_the_order_in_which_they_were_asked_for()
    {
        List<SceneComponent> loaded = [];
        var complete = 0;
        var loader = NewLoader().Add<TopPanel>(loaded.Add).Add<CrossChair>(loaded.Add).Add<CrossChair>(loaded.Add).Add<CrossChair>(null);
        loader.Load(() => complete++);
        Assert.True(Host.RunUntil(() => !loader.Alive, 5));
        Assert.Equal(1, complete);
        // Sorting makes the check independent of loading order. The first panel asked for lies
        // deepest at 4, and the fourth, added with a null callback, never enters the list.
        Assert.Equal(["TopPanel 4", "CrossChair 3", "CrossChair 2"], loaded.Select(panel => $"{panel.GetType().Name} {panel.Object.Get<UIDepth>()!.Depth}").OrderDescending());
    }

    [Fact]
    public void Nothing_is_left_of_panels_that_come_after_their_screen_has_gone()
    {
        var loader = NewLoader().Add<TopPanel>(_ => Assert.Fail("Too late"));
        loader.Load(null);
        // Destroyed before a frame has run, so the panel can only arrive afterwards; its callback
        // would then fail the test.
        EngineObject.DestroyNow(loader.Object);
        Seconds(1);
        Assert.Null(Scenes.FindFirst<TopPanel>());
    }

    private static UIScreenPanelLoader NewLoader() => new SceneObject("Screen").Add<UIScreenPanelLoader>();
}
