namespace Engine;

public enum ScaleMode { WithScreen, Pixels, PhysicalSize }

public enum MatchMode { Expand, WidthOrHeight, Shrink }

/// <summary>Scales the canvas so that the reference resolution always fits into the window. The other properties are stored, but have no effect.</summary>
public sealed class CanvasScaler : SceneComponent
{
    private Vector2 _referenceResolution = new(1920, 1080);

    public Vector2 ReferenceResolution
    {
        get => _referenceResolution;
        set
        {
            if (_referenceResolution == value) return;
            _referenceResolution = value;
            Object.Get<Canvas>()?.Refit();
        }
    }

    public float PixelsPerUnit { get; set; } = 100;
    public ScaleMode Mode { get; set; }
    public MatchMode Match { get; set; }

    internal float Factor => _referenceResolution is { X: > 0, Y: > 0 }
        ? MathF.Min(Display.Width / _referenceResolution.X, Display.Height / _referenceResolution.Y)
        : 1;

    internal override void OnJoined() => Object.Get<Canvas>()?.Refit();

    internal override void OnGone() => Object.Get<Canvas>()?.Refit();
}
