namespace Noxel.Location;

/// <summary>Lets a tool glide out of the hand. Its object is in its new place at once; only its visible parts take a moment to get there.</summary>
public sealed class HandGlide : SceneComponent
{
    private const float Seconds = 0.2f;

    private readonly List<(Transform Part, Vector3 Position, Quaternion Rotation)> _parts = [];
    private Vector3 _position;
    private Quaternion _rotation;
    private float _time;

    /// <summary>To be called before the tool is moved.</summary>
    public void Begin()
    {
        End();
        (_position, _rotation, _time) = (Transform.Position, Transform.Rotation, 0);
        _parts.AddRange(Object.Children.Select(part => (part.Transform, part.Transform.LocalPosition, part.Transform.LocalRotation)));
    }

    public void End()
    {
        foreach (var (part, position, rotation) in _parts)
        {
            if (part.Alive) (part.LocalPosition, part.LocalRotation) = (position, rotation);
        }
        _parts.Clear();
    }

    protected override void OnLateUpdate()
    {
        if (_parts.Count == 0) return;
        _time += Clock.Delta;
        if (_time >= Seconds)
        {
            End();
            return;
        }
        var share = Ease.InQuad.At(_time / Seconds);
        var back = Quaternion.Conjugate(Transform.Rotation);
        var turn = back * Quaternion.Slerp(_rotation, Transform.Rotation, share);
        var shift = Vector3.Transform((_position - Transform.Position) * (1 - share), back);
        foreach (var (part, position, rotation) in _parts)
            (part.LocalPosition, part.LocalRotation) = (shift + Vector3.Transform(position, turn), turn * rotation);
    }
}
