namespace ZelkUI.Dialog.Ui;

/// <summary>Catches all input of the screen while at least one lock is held.</summary>
public sealed class DialogInputLockFog : SceneComponent
{
    public const string INPUT_LOCK_FOG_NAME = "InputLockFog";
    public const int INPUT_LOCK_CANVAS_ORDER = 10000;

    [Inject] private ScreenStructureManager _screenStructureManager = null!;
    private SceneObject? _inputLockFog;
    private int _lockCount;

    public SceneObject InputLockFog => _inputLockFog ??= Build();

    public void LockInput()
    {
        if (++_lockCount == 1) InputLockFog.Active = true;
    }

    public void UnlockInput()
    {
        if (_lockCount == 0) return;
        if (--_lockCount == 0) InputLockFog.Active = false;
    }

    protected override void OnCreated() => this.Inject();

    protected override void OnDestroyed() => Destroy(_inputLockFog);

    /// <summary>Covers the whole screen, because the dialog manager's own area leaves out the sides of a wide window.</summary>
    private SceneObject Build()
    {
        var fog = new SceneObject(INPUT_LOCK_FOG_NAME, true) { Active = false };
        fog.Transform.SetParent(_screenStructureManager.ScreenUiContainer!.Transform, false);
        ((RectTransform)fog.Transform).Stretch();
        fog.Add<PlainText>();
        var canvas = fog.Add<Canvas>();
        (canvas.OverrideSorting, canvas.SortingOrder) = (true, INPUT_LOCK_CANVAS_ORDER);
        fog.Add<UiRaycaster>();
        return fog;
    }
}
