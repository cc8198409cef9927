/*
 * Moves a thing through states tied to distances. Init fills a table from distance to state, and
 * each update tries the farthest step that is left, which needs a clear line to the player. A
 * finished step leaves InteractDistances, until a reset copies all keys back.
 */
namespace Noxel.Location;

/// <summary>A thing that changes its state step by step as the player comes nearer in plain sight, and returns to its first state when he leaves.</summary>
public class DistanceStateObjectController : StateObjectController
{
    private readonly RayHit[] _hits = new RayHit[1];
    private readonly Dictionary<float, ObjectState> _states = [];
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private NoxelWorld? _house;
    private Renderer? _renderer;
    private float _maxInteractDistance;

    /// <summary>The distances of the steps that are still to come.</summary>
    public List<float> InteractDistances { get; set; } = [];

    /// <summary>
    /// Asks for the house again until there is one, then keeps it.
    /// </summary>
    protected PlayerController? Player => (_house ??= _world.Get())?.Player;

    public override void Init(StateModel model)
    {
        base.Init(model);
        // Add throws if two steps have the same distance.
        foreach (var step in ((DistanceStateObjectModel)model).DistanceStates) _states.Add(step.InteractDistance, step.NextState);
        InteractDistances = GetInteractDistances();
        // Max throws on an empty list, so the model needs at least one step.
        _maxInteractDistance = InteractDistances.Max();
    }

    public void CheckDistanceToPlayer()
    {
        if (Player is not { } player) return;
        if (CanRestoreDefaultState(player)) ResetDefaultState();
        if (InteractDistances.Count == 0) return;
        var distance = 0f;
        // With steps at 5 and 2, a player at 1 triggers 5 in this call and 2 in a later one.
        foreach (var step in InteractDistances) distance = MathF.Max(distance, step);
        if (!CanChangeNextState(player, distance) || !MayWake(player, _states[distance])) return;
        ChangeState(_states[distance]);
        InteractDistances.Remove(distance);
    }

    protected override void OnUpdate() => CheckDistanceToPlayer();

    /// <summary>
    /// A refusal leaves the step in the list, so it is tried again at the next update.
    /// </summary>
    protected virtual bool MayWake(PlayerController player, ObjectState next) => true;

    protected virtual bool CanRestoreDefaultState(PlayerController player) =>
        ObjectState != DefaultState && Vector3.Distance(Transform.Position, player.Transform.Position) > _maxInteractDistance;

    private void ResetDefaultState()
    {
        ChangeState(DefaultState);
        InteractDistances = GetInteractDistances();
    }

    private void ChangeState(ObjectState state) => StateService.ChangeState(Object.Name, state);

    private List<float> GetInteractDistances() => [.. _states.Keys];

    /// <summary>Whether the player is near enough and nothing stands between the thing and him.</summary>
    private bool CanChangeNextState(PlayerController player, float distance)
    {
        _renderer ??= Object.InChildren<Renderer>();
        if (_renderer is null) return false;
        var (from, eyes) = (_renderer.Bounds.Center, player.MainCameraContainer.Transform.Position);
        if (Vector3.Distance(from, eyes) > distance) return false;
        // A ray that hits nothing counts as blocked, too.
        return Physics.Ray(from, eyes - from, distance, _hits) > 0 && _hits[0].Object == player.Object;
    }
}
