/*
 * Slides two panels of an ExpandedView out and back, and checks where they stop. Panel builds them
 * with a pivot at the left or top edge, and View counts completed deactivations in Ends.
 */
namespace Noxel.Tests.Shell.Ui;

public class ExpandedViewTests : UiFixture
{
    [Fact]
    public void Panels_slide_beyond_the_edge_and_can_be_called_back_on_their_way()
    {
        var holder = new SceneObject("view", true);
        holder.Transform.SetParent(Get<ScreenStructureManager>().ScreenUiContainer!.Transform, false);
        var view = AppContext.Inject(holder.Add<View>());
        var (left, top) = (Panel(holder, new Vector2(0, 0.5f)), Panel(holder, new Vector2(0.5f, 1)));
        view.RegisterLeftContainer(left);
        view.RegisterTopContainer(top);

        view.Deactivate();
        Seconds(0.3f);
        // Activated after 0.3 seconds, the slide turns round: the panels return to zero and
        // OnDeactivated is not called.
        view.Activate();
        Seconds(1);
        Assert.Equal((0, true, Vector2.Zero, Vector2.Zero), (view.Ends, left.Object.Active, left.AnchoredPosition, top.AnchoredPosition));

        view.Deactivate();
        Seconds(1);
        Assert.Equal((1, false, false), (view.Ends, left.Object.Active, top.Object.Active));
        // The panels measure 300 by 200, so they are out of sight once moved by at least their own
        // width or height.
        Assert.True(left.AnchoredPosition.X <= -300 && top.AnchoredPosition.Y >= 200, $"{left.AnchoredPosition} {top.AnchoredPosition}");
    }

    private static RectTransform Panel(SceneObject view, Vector2 pivot)
    {
        var panel = (RectTransform)new SceneObject("panel", true).Transform;
        panel.SetParent(view.Transform, false);
        (panel.Pivot, panel.SizeDelta) = (pivot, new Vector2(300, 200));
        return panel;
    }

    private sealed class View : ExpandedView
    {
        public int Ends { get; private set; }

        protected override void OnDeactivated() => Ends++;
    }
}
