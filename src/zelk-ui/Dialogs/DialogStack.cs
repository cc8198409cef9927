namespace ZelkUI.Dialog.Service;

/// <summary>The open and loading dialogs, the newest on top.</summary>
public sealed class DialogStack
{
    public const int BASE_CANVAS_ORDER = 2;

    private readonly List<DialogController> _dialogStack = [];

    public bool IsEmpty => _dialogStack.Count == 0;

    /// <summary>A copy of the list, the lowest dialog first.</summary>
    public List<DialogController> Items => [.. _dialogStack];

    public bool IsAllLoaded => _dialogStack.TrueForAll(dialog => dialog.IsLoaded());

    public void Add(DialogController dialog) => _dialogStack.Add(dialog);

    public void Remove(DialogController dialog) => _dialogStack.Remove(dialog);

    public bool Contains(DialogController dialog) => _dialogStack.Contains(dialog);

    public DialogController? FindDialogByType(Type type) => _dialogStack.Find(dialog => dialog.DialogType == type);

    public DialogController? FindDialogForObject(SceneObject view) => _dialogStack.Find(dialog => dialog.IsDialogObject(view));

    public bool IsDialogTop(Type type) => _dialogStack.Count > 0 && _dialogStack[^1].DialogType == type;

    /// <summary>Draws each dialog in front of the fogs and views of those below it.</summary>
    public void SortDialogs()
    {
        for (var i = 0; i < _dialogStack.Count; i++)
            _dialogStack[i].SetOrder(BASE_CANVAS_ORDER + 1 + 2 * i, BASE_CANVAS_ORDER + 2 * i);
    }

    public void Mute(IReadOnlyCollection<Type> excluded)
    {
        foreach (var dialog in _dialogStack)
        {
            if (excluded.Contains(dialog.DialogType)) dialog.UnMute();
            else dialog.Mute();
        }
    }

    public void UnMute() => _dialogStack.ForEach(dialog => dialog.UnMute());
}
