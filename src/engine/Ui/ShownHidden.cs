namespace Engine;

/// <summary>Lets a template call something whenever its object appears or goes.</summary>
public sealed class ShownHidden : SceneComponent
{
    public UiEvent OnShown { get; } = new();
    public UiEvent OnHidden { get; } = new();

    protected override void OnEnabled() => OnShown.Raise();

    protected override void OnDisabled() => OnHidden.Raise();
}
