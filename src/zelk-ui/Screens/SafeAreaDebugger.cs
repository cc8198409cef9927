using System.Drawing;

namespace ZelkUI.Screens.Ui;

/// <summary>
/// Draws a rectangle over the screen: Control and Space show and hide it, Shift and Space change between the safe area
/// and one with insets on all sides.
/// </summary>
public sealed class SafeAreaDebugger : SceneComponent
{
    public const string SAFE_AREA_DEBUG = "UI/Debug/pfSafeArea@embeded";

    private const float Inset = 0.05f;

    [Inject] private UIService _uiService = null!;
    [Inject] private ScreenStructureManager _screenStructureManager = null!;
    private SceneObject? _currentSafeAreaObject;
    private RectangleF _debugSafeArea;

    /// <summary>In window pixels. An overlay that is shown keeps its place.</summary>
    public RectangleF CurrentSafeArea { get; set; }

    /// <summary>For tools: a tall area.</summary>
    public void DebugConfigure() => CurrentSafeArea = _debugSafeArea = new RectangleF(0, 0, 720, 1800);

    public RectangleF GetDebugSafeAreaRect() =>
        RectangleF.Inflate(new RectangleF(0, 0, Display.Width, Display.Height), -Inset * Display.Width, -Inset * Display.Height);

    protected override void OnCreated()
    {
        this.Inject();
        CurrentSafeArea = Display.SafeArea;
    }

    protected override void OnUpdate()
    {
        if (!Keys.WentDown(Key.Space)) return;
        if (Keys.IsDown(Key.LeftControl) || Keys.IsDown(Key.RightControl))
        {
            if (_currentSafeAreaObject == null) ShowSafeAreaGraphics();
            else HideSafeAreaGraphics();
        }
        if (Keys.IsDown(Key.LeftShift) || Keys.IsDown(Key.RightShift)) ToggleArea();
    }

    private void ToggleArea()
    {
        _debugSafeArea = GetDebugSafeAreaRect();
        CurrentSafeArea = CurrentSafeArea == _debugSafeArea ? Display.SafeArea : _debugSafeArea;
    }

    private void ShowSafeAreaGraphics() => _uiService.CreateWithoutController(SAFE_AREA_DEBUG).Done(overlay =>
    {
        if (overlay == null) return;
        _currentSafeAreaObject = overlay;
        overlay.Transform.SetParent(_screenStructureManager.ScreenUiContainer!.Transform, false);
        var rect = (RectTransform)overlay.Transform;
        var window = new Vector2(Display.Width, Display.Height);
        rect.AnchorMin = new Vector2(CurrentSafeArea.Left, CurrentSafeArea.Top) / window;
        rect.AnchorMax = new Vector2(CurrentSafeArea.Right, CurrentSafeArea.Bottom) / window;
    });

    private void HideSafeAreaGraphics()
    {
        Destroy(_currentSafeAreaObject);
        _currentSafeAreaObject = null;
    }
}
