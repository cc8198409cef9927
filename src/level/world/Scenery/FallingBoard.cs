namespace Noxel.Location;

/// <summary>A broken board on the floor. If it is switched on again during the game, it breaks off at <see cref="From"/> and falls into its place.</summary>
[Needs(typeof(SoundExtensionComponent))]
public sealed class FallingBoard : SceneComponent
{
    private const float Gravity = 9.8f;

    private Vector3 _place;
    private Quaternion _rotation;
    private float _begin, _time;
    private bool _known, _falls;

    /// <summary>Where the board breaks off, in its parent's space.</summary>
    public Vector3 From { get; private set; }

    /// <summary>The sound of the board when it lands.</summary>
    public string Sound { get; private set; } = "";

    protected override void OnEnabled()
    {
        if (!_known) (_place, _rotation, _known) = (Transform.LocalPosition, Transform.LocalRotation, true);
        else (_begin, _time, _falls) = (Clock.Time, MathF.Sqrt(2 * (From.Y - _place.Y) / Gravity), true);
    }

    protected override void OnUpdate()
    {
        if (!_falls) return;
        var share = Math.Clamp((Clock.Time - _begin) / _time, 0, 1);
        Transform.LocalPosition = Vector3.Lerp(From, _place, share) with { Y = float.Lerp(From.Y, _place.Y, share * share) };
        Transform.LocalRotation = Quaternion.Slerp(Quaternion.Identity, _rotation, share);
        if (share < 1) return;
        _falls = false;
        Object.Get<SoundExtensionComponent>()!.PlaySound(Sound);
    }
}
