namespace ZelkUI.Dialog.Event;

public sealed class DialogEvent(string name, Type dialogType) : GameEvent(name)
{
    public const string OPENED = "DialogOpened";
    public const string CLOSED = "DialogClosed";

    /// <summary>The class of the dialog's controller.</summary>
    public Type DialogType { get; } = dialogType;
}
