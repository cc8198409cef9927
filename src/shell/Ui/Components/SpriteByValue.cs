namespace Noxel.Core.UI.Components;

/// <summary>Shows the sprite of the last step that the slider has reached.</summary>
public sealed class SpriteByValue : SceneComponent
{
    private int _shown = -1;

    public Slider? Slider { get; set; }

    /// <summary>The value from which on each sprite shows.</summary>
    public List<int> From { get; set; } = [];
    public List<Sprite> Sprites { get; set; } = [];

    protected override void OnUpdate()
    {
        var step = 0;
        while (step + 1 < From.Count && Slider?.Value >= From[step + 1]) step++;
        if (step == _shown) return;
        _shown = step;
        Object.Get<Image>()!.Sprite = Sprites[step];
    }
}
