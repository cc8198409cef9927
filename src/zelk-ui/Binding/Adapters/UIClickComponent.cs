namespace ZelkUI.Binding.Component;

/// <summary>Makes any graphic clickable.</summary>
public sealed class UIClickComponent : SceneComponent, IPointerClick
{
    public UiEvent OnClick { get; } = new();

    /// <summary><paramref name="e"/> is null when the keyboard or code presses the object.</summary>
    public void OnPointerClick(PointerEvent? e) => OnClick.Raise();
}
