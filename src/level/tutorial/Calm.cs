namespace Noxel.Tutorial;

/// <summary>Knows what the player can see.</summary>
public sealed class PlayerSight
{
    private const float Farthest = 20;

    private readonly RayHit[] _nearest = new RayHit[1];
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    /// <summary>True if nothing stands between the player's eyes and the point, wherever he looks.</summary>
    public bool Reaches(Vector3 point)
    {
        if (_world.Get().OrNull()?.Player is not { } player) return false;
        var way = player.MainCameraContainer.Transform.Position - point;
        return way.Length() < Farthest && Physics.Ray(point, way, Farthest, _nearest) > 0 && _nearest[0].Object == player.Object;
    }

    /// <summary>Degrees between the point and the direction in which the player looks.</summary>
    public float AngleTo(Vector3 point)
    {
        var eye = _world.Require().Player!.MainCameraContainer.Transform;
        return float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(Vector3.Normalize(point - eye.Position), eye.Forward), -1, 1)));
    }
}

/// <summary>
/// Tells whether the player has time for texts that can wait: the monster doesn't hunt him, he doesn't hide, and he doesn't see it. While the
/// tutorial leads the monster about, he may see it, since the texts are about it.
/// </summary>
public sealed class Calm : SceneComponent, IWorldServiceInitiable
{
    /// <summary>Seconds in which the player catches his breath after a danger.</summary>
    private const float Breath = 3;

    /// <summary>Degrees from the middle of the view to the edge of the screen.</summary>
    private const float HalfView = 50;

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private PlayerSight _playerSight = null!;
    [Inject] private IoCProvider<MonsterService> _monsterService = null!;
    private bool _hunts;
    private float _disturbed = float.NegativeInfinity;

    public bool Reigns => Clock.Time > _disturbed + Breath;

    public void Init() => _listening.To<MonsterStateEvent>(_world.Require(), MonsterStateEvent.CHANGED, evt =>
        _hunts = evt.MonsterState is MonsterState.CHASING_PLAYER or MonsterState.PURSUE or MonsterState.ATTACKING or MonsterState.SEARCH_SAFE_PLACE
            or MonsterState.HEARD_FOOTSTEP or MonsterState.INVESTIGATING_NOIZE or MonsterState.SEARCHING);

    protected override void OnUpdate()
    {
        if (_world.Get().OrNull()?.Player is not { } player || _monsterService.Get() is not { HasMonster: true, MonsterController: { Object.ActiveInScene: true } monster }) return;
        if (_hunts || monster.Object.Get<MonsterTutorialBrain>() is not { Active: true } && (player.HiddenInSafePlace || IsInView(monster.MonsterHead.Transform.Position)))
            _disturbed = Clock.Time;
    }

    protected override void OnDestroyed() => _listening.End();

    private bool IsInView(Vector3 head) => _playerSight.AngleTo(head) < HalfView && _playerSight.Reaches(head);
}
