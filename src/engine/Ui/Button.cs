namespace Engine;

public class Button : Selectable, IPointerClick
{
    /// <summary>Can be replaced by another event and given back with all its listeners.</summary>
    public UiEvent OnClick { get; set; } = new();

    /// <summary>Code that plays a click may pass no event.</summary>
    public virtual void OnPointerClick(PointerEvent? e)
    {
        if (Answers(e)) OnClick.Raise();
    }
}
