namespace ZelkUI.Binding.Attributes;

/// <summary>The member, a <see cref="Field.TextBinding"/>, reads and writes the text of the child of this name.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class UITextBindingAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
