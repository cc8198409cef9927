namespace ZelkUI.Binding.Component;

/// <summary>Makes any graphic clickable.</summary>
public sealed class UIClickComponent : SceneComponent, IPointerClick
{
    public UiEvent OnClick { get; } = new();

    /// <summary>Code that plays a click may pass no event.</summary>
    public void OnPointerClick(PointerEvent? e) => OnClick.Raise();
}
