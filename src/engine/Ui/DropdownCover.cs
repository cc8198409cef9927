namespace Engine;

/// <summary>Covers the screen behind the open list of a dropdown. A click outside the list closes it, and so does Escape.</summary>
internal sealed class DropdownCover : SceneComponent, IPointerClick
{
    public Dropdown Dropdown { get; set; } = null!;

    public void OnPointerClick(PointerEvent? e) => Dropdown.Close();

    protected override void OnUpdate()
    {
        if (Keys.WentDown(Key.Escape)) Dropdown.Close();
    }
}
