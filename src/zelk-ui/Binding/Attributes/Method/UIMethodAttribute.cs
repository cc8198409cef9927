namespace ZelkUI.Binding.Attributes.Method;

/// <summary>Makes a method the handler of an input of the child of this name, or of the view's root without a name.</summary>
public abstract class UIMethodAttribute(string? name) : Attribute
{
    public string? Name { get; } = name;
}
