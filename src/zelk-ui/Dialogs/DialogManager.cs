namespace ZelkUI.Dialog.Service;

/// <summary>Opens and closes the modal dialogs of one screen. It stacks or queues them, and keeps the input locked while they load and close.</summary>
public sealed class DialogManager : GameEventDispatcher
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<DialogManager>();

    private readonly DialogStack _dialogStack = new();
    private readonly List<SceneObject> _markCompletedDialogs = [];
    private readonly List<DialogData> _deferredDialogs = [];
    private readonly List<DialogData> _mutedDialogs = [];
    private DialogInputLockFog _dialogInputLockFog = null!;
    private IReadOnlyCollection<Type>? _muteExcludedTypes;
    private int _loadingDialogsCount;
    private bool _ending;

    public bool Loading => _loadingDialogsCount > 0;

    private bool Ended => _ending || this.IsDestroyed();

    /// <summary>Opens the dialog above all others.</summary>
    public void ShowModal(Type controllerType, params object?[] initParams)
    {
        if (!MayShow(controllerType))
        {
            _mutedDialogs.Add(new DialogData(controllerType, initParams));
            return;
        }
        _logger.Debug($"Will show dialog of type={controllerType.Name} with params='{string.Join(',', initParams)}'");
        var dialog = Object.Add<DialogController>();
        _dialogStack.Add(dialog);
        // One lock for the view and one for the fog.
        _dialogInputLockFog.LockInput();
        _dialogInputLockFog.LockInput();
        _loadingDialogsCount++;
        dialog.Load(controllerType, OnDialogLoadComplete, OnFogLoadComplete, OnDialogError, initParams);
    }

    public void ShowModal<T>(params object?[] initParams) => ShowModal(typeof(T), initParams);

    /// <summary>Opens the dialog as soon as no other one is open.</summary>
    public void Show(Type controllerType, params object?[] initParams)
    {
        if (_dialogStack.IsEmpty) ShowModal(controllerType, initParams);
        else _deferredDialogs.Add(new DialogData(controllerType, initParams));
    }

    public void Show<T>(params object?[] initParams) => Show(typeof(T), initParams);

    /// <summary>Closes a dialog. <paramref name="dialog"/> may be any object in its view.</summary>
    public void Hide(SceneObject dialog)
    {
        // "is null" lets destroyed objects pass: closing a dialog twice only gives a warning.
        if (dialog is null) throw new ArgumentNullException(nameof(dialog));
        var view = dialog.Alive ? dialog.InParents<UIDialog>() : null;
        if (view == null)
        {
            _logger.Warn("Trying hide dialog but UIDialog not found. Object name=" + dialog.Name);
            return;
        }
        if (_dialogStack.FindDialogForObject(view.Object) is not { Hiding: false } found) return;
        _logger.Debug("Will hide dialog of type=" + found.DialogType.Name);
        Hide(found);
    }

    public void Hide(SceneComponent dialog)
    {
        if (dialog is null) throw new ArgumentNullException(nameof(dialog));
        Hide(dialog.Object);
    }

    /// <summary>Closes all dialogs, and drops those that wait in the queue.</summary>
    public void HideAll()
    {
        _logger.Debug("Hide all dialogs");
        _deferredDialogs.Clear();
        foreach (var dialog in _dialogStack.Items)
            if (!dialog.Hiding)
                Hide(dialog);
    }

    /// <summary>Opens a dialog that doesn't show itself. This may be called before the dialog's view has been placed.</summary>
    public void MarkComplete(SceneObject dialogObject)
    {
        if (_dialogStack.FindDialogForObject(dialogObject) is { } dialog) dialog.Ready();
        else _markCompletedDialogs.Add(dialogObject);
    }

    /// <summary>Hides all dialogs except those of the given classes, and lets no others open until <see cref="UnMuteDialogs"/> is called.</summary>
    public void MuteDialogs(IReadOnlyCollection<Type>? excludedDialogs)
    {
        _muteExcludedTypes = excludedDialogs ?? [];
        ShowParked();
        _dialogStack.Mute(_muteExcludedTypes);
    }

    public void UnMuteDialogs()
    {
        _muteExcludedTypes = null;
        _dialogStack.UnMute();
        ShowParked();
        if (_dialogStack.IsEmpty) TryShowDeferred();
    }

    /// <summary>The dialog's own controller; null until its view is there.</summary>
    public SceneComponent? GetDialog(Type controllerType) =>
        _dialogStack.FindDialogByType(controllerType)?.Dialog.OrNull()?.Object.Get(controllerType);

    public T? GetDialog<T>() where T : SceneComponent => (T?)GetDialog(typeof(T));

    /// <summary>Whether such a dialog is open, is loading or is closing.</summary>
    public bool HasDialog(Type controllerType) => _dialogStack.FindDialogByType(controllerType) != null;

    public bool HasDialog<T>() => HasDialog(typeof(T));

    public bool HasAnyDialog() => !_dialogStack.IsEmpty;

    public bool IsDialogTop(Type dialogType) => _dialogStack.IsDialogTop(dialogType);

    public bool IsDialogReady(Type dialogType) => _dialogStack.FindDialogByType(dialogType)?.IsLoaded() ?? false;

    protected override void OnCreated() => _dialogInputLockFog = Object.Add<DialogInputLockFog>();

    protected override void OnUpdate()
    {
        if (_markCompletedDialogs.Count == 0) return;
        var marked = _markCompletedDialogs.Find(view => _dialogStack.FindDialogForObject(view) != null);
        if (marked is not null)
        {
            _markCompletedDialogs.Remove(marked);
            _dialogStack.FindDialogForObject(marked)!.Ready();
        }
        if (_dialogStack.IsAllLoaded) _markCompletedDialogs.Clear();
    }

    protected override void OnDestroyed()
    {
        _ending = true;
        HideAll();
    }

    private bool MayShow(Type type) => _muteExcludedTypes?.Contains(type) ?? true;

    private void Hide(DialogController dialog)
    {
        _dialogInputLockFog.LockInput();
        dialog.Hide(OnDialogHide);
    }

    private void ShowParked()
    {
        foreach (var parked in _mutedDialogs.FindAll(parked => MayShow(parked.DialogType)))
        {
            _mutedDialogs.Remove(parked);
            ShowModal(parked.DialogType, parked.Params);
        }
    }

    private void TryShowDeferred()
    {
        if (_deferredDialogs.Find(waiting => MayShow(waiting.DialogType)) is not { } next) return;
        _deferredDialogs.Remove(next);
        ShowModal(next.DialogType, next.Params);
    }

    private void OnDialogLoadComplete(DialogController dialog)
    {
        _loadingDialogsCount--;
        if (Ended) return;
        _dialogInputLockFog.UnlockInput();
        if (!_dialogStack.Contains(dialog) || !dialog.AutoShow) return;
        _dialogStack.SortDialogs();
        dialog.Show();
        Dispatch(new DialogEvent(DialogEvent.OPENED, dialog.DialogType));
    }

    private void OnFogLoadComplete(DialogController dialog)
    {
        if (Ended) return;
        _dialogInputLockFog.UnlockInput();
        if (_dialogStack.Contains(dialog)) _dialogStack.SortDialogs();
    }

    /// <param name="loading">The view had not been loaded yet, so its lock of the input is still held.</param>
    private void OnDialogError(DialogController dialog, bool loading)
    {
        if (loading) _loadingDialogsCount--;
        if (Ended) return;
        if (loading) _dialogInputLockFog.UnlockInput();
        if (!_dialogStack.Contains(dialog)) return;
        // If the failed dialog stayed in the stack, all later ones would wait for it.
        Remove(dialog);
        HideAll();
    }

    private void OnDialogHide(DialogController dialog)
    {
        if (Ended || !_dialogStack.Contains(dialog)) return;
        Dispatch(new DialogEvent(DialogEvent.CLOSED, dialog.DialogType));
        _dialogInputLockFog.UnlockInput();
        Remove(dialog);
        if (_dialogStack.IsEmpty) TryShowDeferred();
    }

    private void Remove(DialogController dialog)
    {
        _dialogStack.Remove(dialog);
        Destroy(dialog);
    }
}
