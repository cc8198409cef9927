namespace Noxel.Shop;

/// <summary>Pauses the level while the shop is open.</summary>
public sealed class ShopPauseHandler : SceneComponent, IWorldServiceInitiable
{
    private readonly Listening _listening = new();
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private IoCProvider<PauseService> _pauseService = null!;
    private int _currDialogsCount;
    private bool _paused;

    public void Init()
    {
        _listening.End();
        _currDialogsCount = 0;
        _listening.To<DialogEvent>(_dialogManager.Require(), DialogEvent.CLOSED, OnShopClosed);
        _listening.To<DialogEvent>(_dialogManager.Require(), DialogEvent.OPENED, OnShopOpened);
    }

    protected override void OnDestroyed() => _listening.End();

    private void OnShopOpened(DialogEvent evt)
    {
        // After a death the world already stands still, and closing the shop must not set it going.
        if (evt.DialogType != typeof(ShopDialog) || _currDialogsCount++ > 0 || Clock.TimeScale == 0) return;
        _paused = true;
        _pauseService.Require().Pause();
    }

    private void OnShopClosed(DialogEvent evt)
    {
        if (evt.DialogType != typeof(ShopDialog) || --_currDialogsCount > 0 || !_paused) return;
        _paused = false;
        _pauseService.Require().ResumeGame();
    }
}
