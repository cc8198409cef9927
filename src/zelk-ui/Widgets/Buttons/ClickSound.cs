namespace ZelkUI.Element.Buttons;

/// <summary>
/// Plays a sound when the control on this object is clicked. In templates it must stand before the control, whose click may
/// destroy the object.
/// </summary>
public sealed class ClickSound : SceneComponent, IPointerClick, ISoundDataSourceProvider
{
    public AudioClip? Clip { get; set; }

    public ISoundDataSource DataSource { get; set; } = null!;

    public void OnPointerClick(PointerEvent? e)
    {
        if (Clip != null && Object.Get<Selectable>() is not { Interactable: false }) DataSource.PlaySound(Clip);
    }
}
