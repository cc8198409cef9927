using System.Drawing;

namespace ZelkUI.Screens.Ui;

/// <summary>
/// Draws the safe area over the screen. Control + Space shows and hides it; Shift + Space switches between the real area and
/// a smaller one, to try out screens that are partly covered. The game doesn't use this class.
/// </summary>
public sealed class SafeAreaDebugger : SceneComponent
{
    public const string SAFE_AREA_DEBUG = "UI/Debug/pfSafeArea@embeded";

    private const float Inset = 0.05f;

    [Inject] private UIService _uiService = null!;
    [Inject] private ScreenStructureManager _screenStructureManager = null!;
    private SceneObject? _currentSafeAreaObject;
    private RectangleF _debugSafeArea;

    /// <summary>In window pixels. A rectangle that is already shown doesn't follow changes.</summary>
    public RectangleF CurrentSafeArea { get; set; }

    /// <summary>Sets a tall area, for tools.</summary>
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
