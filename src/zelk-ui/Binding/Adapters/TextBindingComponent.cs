namespace ZelkUI.Binding.Component;

/// <summary>Reads and writes the text of a component on the same object.</summary>
public abstract class TextBindingComponent<T>(string what) : SceneComponent, TextBinding where T : SceneComponent
{
    private T? _driven;

    public abstract string Text { get; set; }

    // A controller may write before the creation step has run.
    protected T Driven => _driven ??= Object.Get<T>() ?? throw new NullReferenceException($"{what} not found in {Object.Name}");

    protected override void OnCreated() => _ = Driven;
}
