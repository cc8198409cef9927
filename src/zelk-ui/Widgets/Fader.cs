namespace ZelkUI.Element.Widgets;

/// <summary>One opacity for all graphics of a tree; for animators.</summary>
public sealed class Fader : SceneComponent
{
    private float _opacity = 1;

    public float Opacity
    {
        get => _opacity;
        set
        {
            if (value == _opacity) return;
            _opacity = value;
            foreach (var graphic in Object.AllInChildren<Graphic>(inactive: true)) graphic.RendererAlpha = value;
        }
    }
}
