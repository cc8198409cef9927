namespace Noxel.Core.UI.View;

/// <summary>
/// Loads the panels of a screen together, and destroys itself when all are there. The panel added last is in front.
/// If a panel fails to load, the screen is of no use: the player gets a message, and the game starts anew.
/// </summary>
public sealed class UIScreenPanelLoader : SceneComponent
{
    [Inject] private UIService _uiService = null!;
    [Inject] private ScreenStructureManager _screenStructureManager = null!;
    [Inject] private ErrorService _errorService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    private readonly List<(Type Controller, Action<SceneComponent> Loaded)> _items = [];

    public UIScreenPanelLoader Add<T>(Action<T>? loadCallback) where T : SceneComponent
    {
        _items.Add((typeof(T), panel => loadCallback?.Invoke((T)panel)));
        return this;
    }

    public void Load(Action? completeCallback)
    {
        var waiting = _items.Count;
        foreach (var (index, item) in _items.Index().ToArray())
        {
            var depth = _items.Count - index;
            _uiService.Create(UiModel.Create(item.Controller)).Then(panel =>
            {
                if (this.IsDestroyed())
                {
                    Destroy(panel.Object);
                    return;
                }
                _screenStructureManager.AttachToSafeArea(panel.Object, depth);
                item.Loaded(panel);
                if (--waiting > 0) return;
                completeCallback?.Invoke();
                Destroy(this);
            }).Catch(Fail).Done();
        }
    }

    protected override void OnCreated() => this.Inject();

    private void Fail(Exception error)
    {
        if (this.IsDestroyed()) return;
        DestroyNow(this);
        _overlayManager.HidePreloader();
        _errorService.HandleError(error, () => GameApplication.Instance.Restart());
    }
}
