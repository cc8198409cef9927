/*
 * Slides registered panels between a resting place at their screen edge and a place beyond it.
 * Each panel is registered under one edge, and its size and pivot give both places. Activate
 * switches the panels on and slides them in; Deactivate slides them out and switches each off on
 * arrival. A new slide first stops the one still running on that panel, so either call can
 * interrupt the other. A delay tied to the view's own Transform leads to OnDeactivated.
 */
namespace Noxel.Core.UI.View;

/// <summary>Panels that slide in from the edges of the screen and out again.</summary>
public class ExpandedView : SceneComponent, IUIView
{
    protected const float VIEW_SWITCH_TIME = 0.6f;

    [Inject] private ScreenStructureManager _screenStructureManager = null!;
    private readonly List<RectTransform> _leftContainers = [];
    private readonly List<RectTransform> _rightContainers = [];
    private readonly List<RectTransform> _topContainers = [];
    private readonly List<RectTransform> _bottomContainers = [];

    /// <summary>Seconds.</summary>
    public float PanelShowHideTime { get; set; } = VIEW_SWITCH_TIME;

    public void RegisterLeftContainer(RectTransform target) => _leftContainers.Add(target);

    public void RegisterRightContainer(RectTransform target) => _rightContainers.Add(target);

    public void RegisterTopContainer(RectTransform target) => _topContainers.Add(target);

    public void RegisterBottomContainer(RectTransform target) => _bottomContainers.Add(target);

    public virtual void Activate()
    {
        // Cancels the delay left by a recent Deactivate, which would otherwise call OnDeactivated
        // while the panels are back in view.
        Tween.KillAll(Transform);
        // A left panel 200 wide rests at 0 with pivot 0 and at 200 with pivot 1, so its left side
        // is at 0 either way.
        foreach (var panel in _leftContainers) Show(panel, 0, Low(panel.Pivot.X) ? 0 : panel.SizeDelta.X);
        foreach (var panel in _rightContainers) Show(panel, 0, Low(panel.Pivot.X) ? -panel.SizeDelta.X : 0);
        foreach (var panel in _topContainers) Show(panel, 1, Low(panel.Pivot.Y) ? -panel.SizeDelta.Y : 0);
        foreach (var panel in _bottomContainers) Show(panel, 1, Low(panel.Pivot.Y) ? 0 : panel.SizeDelta.Y);
    }

    public virtual void Deactivate()
    {
        // The panels must also cross the free strips between their own area and the edges of the screen.
        var layout = _screenStructureManager.ScreenLayout!;
        // The layout must be known by now, as there is no fallback for null.
        var beyond = layout.SafeAreaScreenOffset + layout.AspectAreaScreenOffset;
        // If beyond.X is 30, a panel 200 wide goes to -230 with pivot 0 and to -30 with pivot 1;
        // its right side ends at -30 in both cases.
        foreach (var panel in _leftContainers) Hide(panel, 0, (Low(panel.Pivot.X) ? -panel.SizeDelta.X : 0) - beyond.X);
        foreach (var panel in _rightContainers) Hide(panel, 0, (Low(panel.Pivot.X) ? 0 : panel.SizeDelta.X) + beyond.X);
        foreach (var panel in _topContainers) Hide(panel, 1, (Low(panel.Pivot.Y) ? 0 : panel.SizeDelta.Y) - beyond.Y);
        foreach (var panel in _bottomContainers) Hide(panel, 1, (Low(panel.Pivot.Y) ? -panel.SizeDelta.Y : 0) + beyond.Y);
        // The extra 0.1 seconds let the slides end and switch their panels off first.
        Tween.Delay(Transform, PanelShowHideTime + 0.1f).Then(OnDeactivated);
    }

    /// <summary>Called when all panels are out of sight.</summary>
    protected virtual void OnDeactivated()
    {
    }

    private static bool Low(float pivot) => pivot < 0.5f;

    private void Show(RectTransform panel, int axis, float place)
    {
        // A hide still under way would pull the panel back and then switch it off.
        Tween.KillAll(panel);
        panel.Object.Active = true;
        Slide(panel, axis, place);
    }

    private void Hide(RectTransform panel, int axis, float place)
    {
        Tween.KillAll(panel);
        Slide(panel, axis, place).Then(() => panel.Object.Active = false);
    }

    private Tween Slide(RectTransform panel, int axis, float place) =>
        axis == 0 ? Tween.MoveX(panel, place, PanelShowHideTime) : Tween.MoveY(panel, place, PanelShowHideTime);
}
