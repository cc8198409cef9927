namespace ZelkUI.Element.Widgets;

/// <summary>Sets one opacity for all graphics of a tree, so that an animator can fade them together.</summary>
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
