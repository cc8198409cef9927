/*
 * Gives bindings one Text property over different kinds of text components. The base class finds
 * the component of type T on its own object and keeps it; each subclass forwards Text to the
 * matching property of that component. The text lives only in the component, so reads also see
 * changes made there directly.
 */
namespace ZelkUI.Binding.Component;

/// <summary>Reads and writes the text of a component on the same object.</summary>
public abstract class TextBindingComponent<T>(string what) : SceneComponent, TextBinding where T : SceneComponent
{
    /// <summary>
    /// Null until Driven is first read.
    /// </summary>
    private T? _driven;

    public abstract string Text { get; set; }

    // A controller may set the text before OnCreated has run.
    protected T Driven => _driven ??= Object.Get<T>() ?? throw new NullReferenceException($"{what} not found in {Object.Name}");

    /// <summary>
    /// Forces the lookup, so that a missing component shows up at creation and not at the first use
    /// of Text.
    /// </summary>
    protected override void OnCreated() => _ = Driven;
}

public sealed class LabelTextBindingComponent() : TextBindingComponent<PlainText>("text")
{
    public override string Text
    {
        get => Driven.Text;
        set => Driven.Text = value;
    }
}

/// <summary>
/// Goes through StyledText, where the other subclasses use the component's Text.
/// </summary>
public sealed class StyledTextBindingComponent() : TextBindingComponent<UILabel>("text")
{
    public override string Text
    {
        get => Driven.StyledText;
        set => Driven.StyledText = value;
    }
}

/// <summary>
/// The word passed to the base only appears in the error message.
/// </summary>
public sealed class InputTextBindingComponent() : TextBindingComponent<InputField>("input")
{
    public override string Text
    {
        get => Driven.Text;
        set => Driven.Text = value;
    }
}

public sealed class RichInputTextBindingComponent() : TextBindingComponent<RichInputField>("input")
{
    public override string Text
    {
        get => Driven.Text;
        set => Driven.Text = value;
    }
}
