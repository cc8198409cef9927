/*
 * Plays three games for each way out, asking for a hint, walking to the marked thing and using it
 * until the game is won. FindMarkedThing checks that the arrow stands at the right thing,
 * FollowArrow walks there by the arrow at the player, and Use does what the thing calls for.
 * Listeners count days, completed steps and the win, and the loop judges progress by these
 * counters.
 */
namespace Noxel.Tests.Level.Hints;

/// <summary>Plays whole games by nothing but hints: goes where the arrow points, and uses what it finds there.</summary>
public sealed class WayOutTests : IDisposable
{
    /// <summary>
    /// The search for the goal's nearest point and the path query must use the same areas, or the
    /// path could end at a point it isn't allowed to reach.
    /// </summary>
    private const int HintArea = 16;

    private readonly GameRun _run = new();
    private readonly HousePlayer _player;
    private int _days;
    private bool _won;
    private int _stepsDone;
    private string _code = "";

    public WayOutTests()
    {
        _player = new HousePlayer(_run);
        _run.WaitForMenu();
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => _days++);
        // Once won, a game stays won until Enter resets the flag.
        Get<IterationService>().AddListener<IterationFinishedEvent>(IterationFinishedEvent.FINISHED, evt => _won |= evt.FinishReason == FinishReason.WIN);
        Get<SuggestRulesService>().AddListener<SuggestRuleEvent>(SuggestRuleEvent.CHANGED, _ => _stepsDone++);
    }

    private static NoxelWorld House => Get<NoxelWorld>();
    private static PlayerController Player => House.Player!;

    public void Dispose() => _run.Dispose();

    [Theory]
    [InlineData("mainDoor")]
    [InlineData("pump")]
    public void Hints_alone_lead_out_wherever_things_lie(string way)
    {
        for (var seed = 1; seed <= 3; seed++)
        {
            Enter(way, seed);
            for (var hints = 0; !_won; hints++)
            {
                // A player who dies loses what he carries.
                if (seed == 3 && hints is (4 or 11 or 18)) Die();
                var done = _stepsDone;
                Get<SuggestService>().MakeSuggest();
                _run.Frames(2);
                var hint = Get<SuggestHandlerManager>().Shown!;
                var thing = FindMarkedThing(hint);
                FollowArrow(thing.Transform.Position);
                Use(thing);
                // Taking a tool or reading a code may complete no step by itself, so these two are
                // excused. Anything else must bring the game forward.
                Assert.True(_stepsDone > done || _won || thing.Get<ToolModel>() != null || thing.Get<PinCodeController>() != null, $"{thing.Name} was of no use for \"{hint.HintMessage}\"");
                // Stops a game that would otherwise go on without end.
                Assert.True(hints < 60, $"\"{hint.HintMessage}\" comes again and again");
            }
        }
    }

    private void Enter(string way, int seed)
    {
        var session = Get<SessionBuilder>().Build(new GameSettings { LevelDifficulty = LevelDifficulty.NORMAL });
        session.SessionSpawnScenario.SeedNumber = seed;
        session.ShowCutscene = false;
        (_won, _days) = (false, 0);
        Get<SessionService>().CreateSession(session);
        Morning();
        // The way is chosen after the morning, because the start of a new game resets the
        // progress.
        Get<SuggestRuleRepository>().SetCurrentRule(way, 0);
    }

    private void Die()
    {
        Get<PlayerService>().CriticalHit(lockPlayer: true);
        Morning();
    }

    private void Morning()
    {
        // Waits for the count to rise above its present value, so this has to be called before the
        // day has started.
        var days = _days;
        _run.WaitFor(() => _days > days);
        Get<MonsterService>().MonsterEnabled = false;
    }

    private static T Get<T>() => AppContext.Resolve<T>();

    private static SceneObject FindMarkedThing(SuggestStepDescriptor hint)
    {
        var arrow = Scenes.Find("SuggestWorldArrow")!.Transform.Position;
        var thing = hint.Type == SuggestType.FIND_TOOL
            ? House.GetObjectComponents<ToolModel>().Find(tool => tool.Object.Active && hint.CheckTool(tool.ToolType, tool.ToolId))!.Object
            : House.GetStateObjectControllerById(hint.ObjectId!)!.Object;
        // Height is ignored, since an arrow may float above its thing.
        Assert.True(((thing.Transform.Position - arrow) with { Y = 0 }).Length() < 1, $"For \"{hint.HintMessage}\" the arrow stands at {arrow}, {thing.Name} at {thing.Transform.Position}");
        return thing;
    }

    /// <summary>Moves the player from corner to corner, each time to the one that the arrow before him points at.</summary>
    private void FollowArrow(Vector3 goal)
    {
        var arrows = Player.Object.RequireChildRecursive("NavigationContainer", true);
        var (ahead, behind) = (arrows.RequireChildRecursive("Arrow", true), arrows.RequireChildRecursive("ReturnArrow", true));
        // The thing may lie on a shelf or in a drawer, so the path leads to the walkable point
        // nearest to it.
        var below = Get<NavMeshUtils>().GetNearestPointOnNavMesh(goal, HintArea)!.Value;
        var way = new NavPath();
        for (var corners = 0; Vector3.Distance(Player.Transform.Position, goal) > 3; corners++)
        {
            Assert.True(corners < 40, $"The arrow goes round in circles at {Player.Transform.Position}");
            Assert.True(Nav.Path(Player.Transform.Position, below, new NavFilter { Areas = HintArea }, way) && way.Status == PathStatus.Complete,
                $"There is no way from {Player.Transform.Position} to {goal}");
            // Now the arrow points at the thing itself.
            if (way.Corners.Count == 2 && Vector3.Distance(Player.Transform.Position, below) < 3) return;
            // The way leads back behind the player. He turns round, and two frames later the other
            // arrow has taken over.
            if (behind.ActiveInScene)
            {
                Player.SetRotation(0, Player.Transform.Euler.Y + 180, 0);
                _run.Frames(2);
            }
            Assert.True(ahead.ActiveInScene);
            // The needle is turned relative to the camera, so both angles are added to get the
            // direction in the world.
            var pointed = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, Player.MainCamera.Transform.Euler.Y + Angles.ToEuler(ahead.Transform.LocalRotation).Y, 0));
            // A dot product of 0.999 allows about 2.6 degrees. Corners within 0.4 are skipped
            // because the player is standing on them and their direction means little.
            var shown = way.Corners.FirstOrDefault(corner => Vector3.Dot(Towards(corner), pointed) > 0.999f && Vector3.Distance(corner, Player.Transform.Position) > 0.4f);
            Assert.True(shown != default, $"The arrow at {Player.Transform.Position} points at {pointed}, but the way is {string.Join(", ", way.Corners)}");
            Player.SetPosition(new Position(shown.X, shown.Y, shown.Z));
            _run.Frames(2);
        }
    }

    /// <summary>
    /// Measured from the camera's container and without height, to match the flat direction of the
    /// arrow.
    /// </summary>
    private static Vector3 Towards(Vector3 point) =>
        Vector3.Normalize((point - Player.MainCameraContainer.Transform.Position) with { Y = 0 });

    private void Use(SceneObject thing)
    {
        // The special cases come first and return. What is left is an object that needs a tool or
        // a plain press of the key.
        if (thing.Get<PinLockerController>() != null)
        {
            OpenSafe(thing);
            return;
        }
        if (thing.Get<PinCodeController>() is { } written)
        {
            // The key toggles the light, so it is pressed only while the light is off; without
            // light the code isn't readable.
            if (!Get<FlashlightService>().IsActive()) _player.Strike(Key.L);
            _player.LookAt(thing);
            Assert.True(written.CodeTextEnabled);
            // Kept for OpenSafe, which types the code that was read last.
            _code = written.PinCode;
            return;
        }
        _player.LookAt(thing);
        if (thing.Get<ToolModel>() != null)
        {
            _player.Strike(Key.E);
            return;
        }
        var done = _stepsDone;
        // Tries the three pockets in turn and stops as soon as a step is completed or the game is
        // won, so that no further tool is used on the thing.
        for (var pocket = Key.Digit1; pocket <= Key.Digit3 && done == _stepsDone && !_won; pocket++)
        {
            _player.Strike(pocket);
            _player.Strike(Key.E);
            _run.Frames(100);
        }
    }

    private void OpenSafe(SceneObject safe)
    {
        _player.LookAt(safe);
        _player.Strike(Key.E);
        _run.WaitForDialog<PinCodeDialog>();
        // The digit's value is added to the key for zero: '7' - '0' is 7, which gives Digit7.
        foreach (var digit in _code) _player.Strike(Key.Digit0 + (digit - '0'));
        _player.Strike(Key.Enter);
        // The player can't walk to the next hint until the dialog is closed and he is free to
        // move.
        _run.WaitFor(() => !Get<DialogManager>().HasAnyDialog() && !Player.IsMovementLocked);
    }
}
