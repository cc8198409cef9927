namespace ZelkUI.Dialog.Service;

/// <summary>The view of a dialog could not be made.</summary>
public sealed class DialogOpenException(string message, Exception inner) : Exception(message, inner);
