namespace ZelkUI.Binding.Attributes;

/// <summary>The member gets the scene object of this name from the controller's view.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class UIObjectBindingAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
