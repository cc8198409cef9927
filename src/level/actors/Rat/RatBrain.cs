/*
 * Drives the rat with a behaviour tree, which OnUpdate ticks while the brain is active and the
 * player is near or the rat is bound for its dish. The branches stand in order of precedence:
 * bite, walk to the dish and eat, die after the meal, idle. An action starts its animation through
 * RatController, notes the step in CurrentState and returns Continue until a promise or a distance
 * check ends it. AteFromDish leads from eating to dying, and Deactivate then stops the ticking.
 */
namespace Noxel.Monster;

/// <summary>
/// ATTACKING and DYING mark a started action, ATTACKED and DIED its end. The end of the meal is
/// kept in Rat.AteFromDish instead.
/// </summary>
public enum RatState
{
    IDLE = 0,
    MOVING = 1,
    ATTACKING = 2,
    ATTACKED = 3,
    EATING = 4,
    EATED_FROM_DISH = 5,
    DYING = 6,
    DIED = 7,
    NONE = 8,
}

/// <summary>The rat bites a player who comes near, eats what is in its dish, and dies of it. It acts only while the player is near.</summary>
public sealed class RatBrain : SceneComponent
{
    private const float RatAttackDistance = 1.5f;
    private const float RatEatFromDishDistance = 0.5f;
    private const float YMaxAttackDistance = 0.5f;
    private const float YActiveBehaviorDistance = 0.6f;
    private const float RatActiveBehaviorDistance = 13;
    private const float ShortestSilence = 3, LongestSilence = 9;

    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    [Inject] private RatService _ratService = null!;
    private BehaviourTree _root = null!;

    /// <summary>On its way to the dish the rat goes on even when the player is far away.</summary>
    private bool _alwaysOn;
    private float _nextSqueak;

    public RatState CurrentState { get; set; }
    public bool Active { get; set; }
    public RatController Rat { get; private set; } = null!;

    public PlayerController? Player => _noxelWorld.Get()?.Player;

    private Vector3 At => Transform.Position;
    /// <summary>
    /// Needs a dish in the world. The tree asks RatDishFilled first, which is false when none is
    /// found.
    /// </summary>
    private Vector3 Dish => _ratService.RatDishObject!.Transform.Position;

    public void Tick() => _root.Tick();

    protected override void OnCreated()
    {
        AppContext.Inject(this);
        Rat = Object.RequireComponent<RatController>();
        _root = BuildTree();
    }

    protected override void OnStarted()
    {
        Rat.Idle().Done();
        CurrentState = RatState.IDLE;
        Active = true;
    }

    protected override void OnUpdate()
    {
        if (Active && Player is { } player && (_alwaysOn || CanActiveBehavior(player.Transform.Position))) Tick();
    }

    private static float Apart(Vector3 a, Vector3 b) => Vector2.Distance(new(a.X, a.Z), new(b.X, b.Z));

    /// <summary>
    /// The distance on the ground must be below the limit, while the height may equal its own. With
    /// 1.5 as the limit, a player 1.4 away and 0.4 higher is near, one 1.5 away is not.
    /// </summary>
    private static bool IsNear(Vector3 a, Vector3 b, float distance) => Apart(a, b) < distance && MathF.Abs(a.Y - b.Y) <= YMaxAttackDistance;

    private BehaviourTree BuildTree() => new(TreeNode.Selector(
        TreeNode.Sequence(
            TreeNode.Condition(IsPlayerInAttackDistance), TreeNode.Condition(() => !Rat.AteFromDish),
            TreeNode.Do(() => Rat.LookAt(Player!.Transform.Position).Done()), TreeNode.Action(AttackPlayer)),
        TreeNode.Sequence(
            TreeNode.Condition(() => _ratService.RatDishFilled), TreeNode.Condition(() => !Rat.AteFromDish),
            TreeNode.Do(() => _alwaysOn = true), TreeNode.Action(MoveToDish), TreeNode.Action(EatFromDish)),
        TreeNode.Sequence(TreeNode.Condition(() => Rat.AteFromDish), TreeNode.Action(Die), TreeNode.Do(Deactivate)),
        TreeNode.Action(Idle)));

    private bool CanActiveBehavior(Vector3 player) =>
        MathF.Abs(player.Y - At.Y) <= YActiveBehaviorDistance && Apart(player, At) < RatActiveBehaviorDistance;

    private bool IsPlayerInAttackDistance() => Player is { } player && IsNear(player.Transform.Position, At, RatAttackDistance);

    private Status AttackPlayer()
    {
        // ATTACKED stays until another action sets a new state, so a player who remains close is
        // bitten once. When he steps away, Idle resets it and his return brings a new bite.
        if (CurrentState == RatState.ATTACKED) return Status.Success;
        if (CurrentState != RatState.ATTACKING)
        {
            CurrentState = RatState.ATTACKING;
            Rat.Attack(Player!.Transform.Position).Done(() => CurrentState = RatState.ATTACKED);
        }
        return Status.Continue;
    }

    private Status MoveToDish()
    {
        // The walk aims at a point 0.5 from the dish. The extra 0.1 counts the rat as arrived when
        // it halts slightly short.
        if (IsNear(Dish, At, RatEatFromDishDistance + 0.1f))
        {
            Rat.Stop().Done();
            return Status.Success;
        }
        if (CurrentState != RatState.MOVING)
        {
            CurrentState = RatState.MOVING;
            // The target lies on the rat's side of the dish: with the dish at (0, 0, 0) and the
            // rat at (3, 0, 4), it is (0.3, 0, 0.4).
            Rat.MoveToPoint(Dish + Vector3.Normalize(At - Dish) * RatEatFromDishDistance).Done();
        }
        return Status.Continue;
    }

    private Status EatFromDish()
    {
        if (Rat.AteFromDish) return Status.Success;
        if (CurrentState != RatState.EATING)
        {
            CurrentState = RatState.EATING;
            Rat.Eat().Done(() => Rat.AteFromDish = true);
        }
        return Status.Continue;
    }

    private Status Die()
    {
        if (CurrentState == RatState.DIED) return Status.Success;
        if (CurrentState != RatState.DYING)
        {
            CurrentState = RatState.DYING;
            Rat.Die().Done(() => CurrentState = RatState.DIED);
        }
        return Status.Continue;
    }

    private void Deactivate()
    {
        Active = false;
        Rat.Deactivate();
        _alwaysOn = false;
    }

    /// <summary>Squeaks at irregular times. These don't come from the game's own random numbers: a sound must not change what happens.</summary>
    private void Squeak()
    {
        if (Clock.Time < _nextSqueak) return;
        // The first call only sets a time, as _nextSqueak is still 0. At time 10, a random 0.5
        // gives 10 + 3 + 6 * 0.5 = 16.
        if (_nextSqueak > 0) Rat.Squeak();
        _nextSqueak = Clock.Time + ShortestSilence + (LongestSilence - ShortestSilence) * Random.Shared.NextSingle();
    }

    private Status Idle()
    {
        // Success ends idling, so that the branches above get their turn.
        if (IsPlayerInAttackDistance() || _ratService.RatDishFilled) return Status.Success;
        if (CurrentState != RatState.IDLE)
        {
            CurrentState = RatState.IDLE;
            Rat.Idle().Done();
        }
        Squeak();
        return Status.Continue;
    }
}
