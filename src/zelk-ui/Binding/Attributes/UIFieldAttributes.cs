namespace ZelkUI.Binding.Attributes;

/// <summary>
/// The member gets the component of its type from the child of this name, or from the view's root if there is no name. With
/// <paramref name="bind"/> the child first gets a controller of that type. The child has this controller only because of the
/// member, which must therefore stay even if nothing reads it.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class UIComponentBindingAttribute(string? name, bool bind) : Attribute
{
    public UIComponentBindingAttribute() : this(null, false)
    {
    }

    public UIComponentBindingAttribute(string name) : this(name, false)
    {
    }

    public string? Name { get; } = name;
    public bool Bind { get; } = bind;
}

/// <summary>The member gets the scene object of this name from the controller's view.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class UIObjectBindingAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>The member, a <see cref="Field.TextBinding"/>, reads and writes the text of the child of this name.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class UITextBindingAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
