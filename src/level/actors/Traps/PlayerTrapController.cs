namespace Noxel.Location;

/// <summary>The player's trap: stuns the monster once.</summary>
public sealed class PlayerTrapController : StateObjectController
{
    private const string StunId = "playerTrap";

    /// <summary>At so many metres from the trap's middle the monster stands in it.</summary>
    private const float Underfoot = 0.2f;

    /// <summary>Where a stunned monster has its right foot.</summary>
    private static readonly Vector3 _foot = new(0.17f, 0, 0.1f);

    [Inject] private DescriptorCollection<StunDescriptor> _stunDescriptor = null!;
    private MonsterController? _coming;
    private float _nearest;

    public int StunTime => _stunDescriptor.Require(StunId).Duration;

    /// <summary>True once the trap has sprung.</summary>
    public bool Activated { get; set; }

    protected override void OnTriggerEnter(Collider other)
    {
        if (Activated || other.Object.Get<MonsterController>() is not { Stunned: false } monster) return;
        (_coming, _nearest) = (monster, float.PositiveInfinity);
    }

    /// <summary>The trap feels the monster a step ahead, but snaps only when its feet are as near as they will come.</summary>
    protected override void OnUpdate()
    {
        if (_coming.OrNull() is not { } monster || Clock.Delta <= 0) return;
        var away = Vector3.Distance(monster.Transform.Position, Transform.Position);
        if (away > Underfoot && away < _nearest)
        {
            _nearest = away;
            return;
        }
        _coming = null;
        if (!Activated && !monster.Stunned) Snap(monster);
    }

    private void Snap(MonsterController monster)
    {
        var stunned = monster.HitByTrap(StunTime);
        Activated = true;
        Transform.Position = monster.Transform.ToWorld(_foot) with { Y = Transform.Position.Y };
        ChangeState(Object.Name, ObjectState.CLOSE);
        stunned.Done(held =>
        {
            if (held && Alive) ChangeState(Object.Name, ObjectState.BROKEN);
        });
    }
}

/// <summary>Sets the trap that the player holds on the floor before him.</summary>
public sealed class PlayerTrapToolService
{
    private const string TrapPrefabId = "playerTrap";

    /// <summary>Half the width of a trap, and the height of its teeth, in metres.</summary>
    private const float Size = 0.25f, Height = 0.1f;

    private readonly RayHit[] _barrier = new RayHit[1];
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    [Inject] private LocationObjectCreateService _createService = null!;
    [Inject] private ToolService _toolService = null!;

    public IToolController? TrapTool => _toolService.Tool;

    public void ChargeTrap()
    {
        if (TrapTool is not { } tool) return;
        var world = _noxelWorld.Require();
        var place = PlaceBefore(world.Player!);
        _createService.CreateObjectByPrefabId(LocationObject.LocationObjectBuilder.Create()
            .SetPrefabId(TrapPrefabId)
            .SetContainer(world.InteractGameObjectsContainer)
            .SetPosition(new Position(place.X, place.Y, place.Z))
            .SetWorldPosition(true)
            .Build()).Done();
        tool.Target.Get<HandPose>()?.OnTouch();
        _toolService.DestroyTool(tool);
    }

    /// <summary>A step ahead of the player. Before a wall it is nearer, so that the trap doesn't vanish in the wall.</summary>
    private Vector3 PlaceBefore(PlayerController player)
    {
        var (feet, ahead) = (player.Transform.Position, player.MainCameraContainer.Transform.Forward with { Y = 0 });
        var step = ahead.Length();
        if (step > 0 && Physics.Ray(feet + new Vector3(0, Height, 0), ahead, step + Size, _barrier) > 0)
            ahead *= MathF.Max(0, _barrier[0].Distance - Size) / step;
        return feet + ahead;
    }
}
