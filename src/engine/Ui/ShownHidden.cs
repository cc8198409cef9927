namespace Engine;

/// <summary>Lets a template call methods when its object is shown or hidden.</summary>
public sealed class ShownHidden : SceneComponent
{
    public UiEvent OnShown { get; } = new();
    public UiEvent OnHidden { get; } = new();

    protected override void OnEnabled() => OnShown.Raise();

    protected override void OnDisabled() => OnHidden.Raise();
}
