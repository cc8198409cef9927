namespace Noxel.Location;

/// <summary>Shakes the visible parts of a thing that the player can't open or move.</summary>
public sealed class Rattle : SceneComponent
{
    private const float Seconds = 0.3f;
    private const float Width = 0.007f;
    private const float Turns = 4;

    private List<Transform>? _parts;
    private float _time = Seconds;
    private Vector3 _shift;

    public void Begin()
    {
        // Parts without a renderer are there for collisions and navigation, so they stay in place.
        _parts ??= [.. Object.Children.Where(part => part.InChildren<Renderer>() != null).Select(part => part.Transform)];
        _time = 0;
    }

    protected override void OnUpdate() => Shift(Vector3.Zero);

    // Late, since animation clips may move the same parts.
    protected override void OnLateUpdate()
    {
        if (_time >= Seconds) return;
        _time += Clock.Delta;
        var left = MathF.Max(0, 1 - _time / Seconds);
        Shift(new Vector3(0.4f, 0, 1) * (MathF.Sin(_time / Seconds * Turns * MathF.Tau) * left * Width));
    }

    private void Shift(Vector3 shift)
    {
        if (shift == _shift) return;
        foreach (var part in _parts!)
            if (part.Alive)
                part.LocalPosition += shift - _shift;
        _shift = shift;
    }
}
