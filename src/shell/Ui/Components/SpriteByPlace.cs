namespace Noxel.Core.UI.Components;

/// <summary>Shows the sprite that belongs to the object's place among its siblings, or to that of the parent <see cref="Up"/> levels above.</summary>
public sealed class SpriteByPlace : SceneComponent
{
    public List<Sprite> Sprites { get; set; } = [];
    public int Up { get; set; }

    protected override void OnStarted()
    {
        var place = Transform;
        for (var i = 0; i < Up; i++) place = place.Parent!;
        if (Sprites.Count > 0) Object.Get<Image>()!.Sprite = Sprites[Math.Min(place.SiblingIndex, Sprites.Count - 1)];
    }
}
