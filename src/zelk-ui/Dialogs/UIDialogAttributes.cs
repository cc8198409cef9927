namespace ZelkUI.Dialog.Attributes;

/// <summary>Changes how a dialog opens; without it the dialog shows itself as soon as it is loaded.</summary>
/// <param name="autoShow">If false, the dialog stays invisible until it is marked as complete.</param>
/// <param name="openState">The state of the view's animator that shows the opening; null means "open".</param>
/// <param name="closeState">The state that shows the closing; null means "close".</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UIDialogAttribute(bool autoShow, string? openState = null, string? closeState = null) : Attribute
{
    public bool AutoShow { get; } = autoShow;
    public string? OpenState { get; } = openState;
    public string? CloseState { get; } = closeState;
}

/// <summary>Chooses what dims the screen behind a dialog: a template, or the view of a controller.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UIDialogFogAttribute : Attribute
{
    public UIDialogFogAttribute(string prefab) => Prefab = prefab;

    public UIDialogFogAttribute(Type controller) => Controller = controller;

    public string? Prefab { get; }
    public Type? Controller { get; }
}
