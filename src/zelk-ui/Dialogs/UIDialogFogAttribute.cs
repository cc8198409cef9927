namespace ZelkUI.Dialog.Attributes;

/// <summary>What dims the screen behind a dialog: a template, or the view of a controller.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UIDialogFogAttribute : Attribute
{
    public UIDialogFogAttribute(string prefab) => Prefab = prefab;

    public UIDialogFogAttribute(Type controller) => Controller = controller;

    public string? Prefab { get; }
    public Type? Controller { get; }
}
