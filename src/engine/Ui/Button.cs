namespace Engine;

public class Button : Selectable, IPointerClick
{
    /// <summary>Can be replaced by another event for a while, and then put back with all its listeners.</summary>
    public UiEvent OnClick { get; set; } = new();

    /// <summary><paramref name="e"/> is null when the keyboard or code presses the button.</summary>
    public virtual void OnPointerClick(PointerEvent? e)
    {
        if (Answers(e)) OnClick.Raise();
    }
}
