namespace ZelkUI.Element.Buttons;

/// <summary>Sounds when its control is clicked. Stands before the control, whose click may make the object vanish.</summary>
public sealed class ClickSound : SceneComponent, IPointerClick, ISoundDataSourceProvider
{
    public AudioClip? Clip { get; set; }

    public ISoundDataSource DataSource { get; set; } = null!;

    public void OnPointerClick(PointerEvent? e)
    {
        if (Clip != null && Object.Get<Selectable>() is not { Interactable: false }) DataSource.PlaySound(Clip);
    }
}
