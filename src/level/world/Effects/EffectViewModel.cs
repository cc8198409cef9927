namespace Noxel.Resource.Effect;

/// <summary>
/// On the template of an effect: where it appears, and whether it ends with the animation that started it. The game doesn't use
/// this class.
/// </summary>
public sealed class EffectViewModel : SceneComponent
{
    public bool StopOnTransition { get; set; } = true;
    public Vector3 Offset { get; set; }
}
