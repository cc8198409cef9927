/*
 * Plays the game from start to escape with the hints as the sole guide, once for each way out and
 * seed. Enter builds a session and waits for its first morning; then the test asks for a hint,
 * FollowArrow moves the player along the path, and Use works on the marked thing until the rule
 * moves on. Listeners set up in the constructor count days and steps and note a win, and the loops
 * watch these fields to see whether an action had an effect. One game run serves all seeds of a
 * test, so Enter has to reset the fields before a new session.
 */
using System.Diagnostics;
using System.Numerics;
using Engine;
using Noxel.Core.Model;
using Noxel.Location;
using Noxel.Location.Model;
using Noxel.Menu.UI;
using Noxel.Monster;
using Noxel.Player;
using Noxel.Session;
using Noxel.Session.Model;
using Noxel.Session.Service;
using Noxel.Settings.Model;
using Noxel.Suggest;
using Noxel.Tests.Shell;
using ZelkCommons.Extension;
using ZelkUI.Dialog.Service;

namespace Noxel.Tests.Hints;

/// <summary>Plays whole games by nothing but hints: goes where the arrow points, and uses what it finds there.</summary>
public sealed class WayOutTests : IDisposable
{
    /// <summary>
    /// Used both to find the goal's nearest point and to search the path, so that the two agree on
    /// where one may walk.
    /// </summary>
    private const int HintArea = 16;

    private readonly GameRun _run = new();
    private int _days;
    private bool _won;
    /// <summary>
    /// Grows through all sessions and is not reset by Enter. Callers keep the old value and
    /// compare.
    /// </summary>
    private int _stepsDone;

    public WayOutTests()
    {
        _run.WaitForStart();
        Until(() => Scenes.FindFirst<MainMenuPanel>() != null);
        _run.Frames(100);
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => _days++);
        // Once set, a win stays set until Enter clears it, even if another finish event follows.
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
                var done = _stepsDone;
                Get<SuggestService>().MakeSuggest();
                _run.Frames(2);
                var (hint, thing) = (Get<SuggestRulesService>().SuggestStepDescriptor!, MarkedThing());
                // Some hints lead to a place other than the marked thing, as to the code of a
                // safe, and that place comes first.
                FollowArrow(hint.HasPathPositon ? hint.PathPositon : thing.Transform.Position);
                Use(thing);
                // Picking up a tool may leave the rule where it is, so a tool counts as progress
                // by itself.
                Assert.True(_stepsDone > done || _won || thing.Get<IToolController>() != null, $"{thing.Name} was of no use for \"{hint.HintMessage}\"");
                Assert.True(hints < 60, $"\"{hint.HintMessage}\" comes again and again");
            }
        }
    }

    private void Enter(string way, int seed)
    {
        var session = Get<SessionBuilder>().Build(new GameSettings { LevelDifficulty = LevelDifficulty.NORMAL });
        // The seed and the cutscene have to be set between Build and CreateSession, since the
        // session starts with them.
        session.SessionSpawnScenario.SeedNumber = seed;
        session.ShowCutscene = false;
        (_won, _days) = (false, 0);
        Get<SessionService>().CreateSession(session);
        Morning();
        Get<SuggestRuleRepository>().SetCurrentRule(way, 0);
    }

    /// <summary>
    /// Waits for a day to begin that had not begun at the call, then switches the monster off so
    /// that it cannot disturb the walk.
    /// </summary>
    private void Morning()
    {
        var days = _days;
        Until(() => _days > days);
        Get<MonsterService>().MonsterEnabled = false;
    }

    private static T Get<T>() => AppContext.Resolve<T>();

    /// <summary>What lies below the arrow.</summary>
    private static SceneObject MarkedThing()
    {
        var arrow = Scenes.Find("SuggestWorldArrow")!;
        Assert.True(arrow.ActiveInScene);
        // The arrow hangs over its thing without naming it, so the nearest selectable object is
        // taken for it.
        return House.GetObjectComponents<ISelectable>().Select(thing => thing.Target)
            .MinBy(thing => Vector3.Distance(thing.Transform.Position, arrow.Transform.Position))!;
    }

    /// <summary>From corner to corner, each time to the one that the arrow before the player points at.</summary>
    private void FollowArrow(Vector3 goal)
    {
        var arrows = Player.Object.RequireChildRecursive("NavigationContainer", true);
        var (ahead, behind) = (arrows.RequireChildRecursive("Arrow", true), arrows.RequireChildRecursive("ReturnArrow", true));
        // The thing itself may lie off the walkable ground, on a shelf for example. The path needs
        // a point on the mesh, while the loop measures the distance to the thing.
        var below = Get<NavMeshUtils>().GetNearestPointOnNavMesh(goal, HintArea);
        var way = new NavPath();
        for (var corners = 0; Vector3.Distance(Player.Transform.Position, goal) > 3; corners++)
        {
            Assert.True(corners < 40, $"The arrow goes round in circles at {Player.Transform.Position}");
            // The path is searched again after each jump, because its corners depend on where the
            // player now stands.
            Assert.True(Nav.Path(Player.Transform.Position, below, new NavFilter { Areas = HintArea }, way) && way.Status == PathStatus.Complete,
                $"There is no way from {Player.Transform.Position} to {goal}");
            // With the goal behind the player, the other arrow shows. After a half turn and two
            // frames the one ahead must be active.
            if (behind.ActiveInScene)
            {
                Player.SetRotation(0, Player.Transform.Euler.Y + 180, 0);
                _run.Frames(2);
            }
            Assert.True(ahead.ActiveInScene);
            // A dot product above 0.999 allows about 2.5 degrees between the arrow and the corner.
            // Corners within 1 of the player are passed over, as the path begins where the player
            // stands. With no match the result is the default vector, which the next check
            // reports.
            var shown = way.Corners.FirstOrDefault(corner => Vector3.Dot(Towards(corner), -ahead.Transform.Forward) > 0.999f && Vector3.Distance(corner, Player.Transform.Position) > 1);
            Assert.True(shown != default, $"The arrow at {Player.Transform.Position} points at {-ahead.Transform.Forward}, but the way is {string.Join(", ", way.Corners)}");
            Player.SetPosition(new Position(shown.X, shown.Y, shown.Z));
            _run.Frames(2);
        }
    }

    /// <summary>
    /// Height is dropped before normalizing, so a corner on another floor is compared by its
    /// compass direction alone.
    /// </summary>
    private static Vector3 Towards(Vector3 point) =>
        Vector3.Normalize((point - Player.MainCameraContainer.Transform.Position) with { Y = 0 });

    private void Use(SceneObject thing)
    {
        if (thing.Get<PinLockerController>() != null)
        {
            OpenSafe(thing);
            return;
        }
        // Tries the three pockets in turn until a step is done or the game is won. For a key in
        // the second pocket, the first round changes nothing and the second opens the door. A tool
        // is picked up with E alone.
        var done = _stepsDone;
        LookAt(thing);
        for (var pocket = Key.Digit1; pocket <= Key.Digit3 && done == _stepsDone && !_won; pocket++)
        {
            if (thing.Get<IToolController>() == null) Strike(pocket);
            Strike(Key.E);
            // Gives the action time to finish, because the loop condition then decides whether
            // another pocket is tried.
            _run.Frames(100);
        }
    }

    /// <summary>The way led to the code, which shows only in the light.</summary>
    private void OpenSafe(SceneObject safe)
    {
        Strike(Key.L);
        // The code is the one nearest to the player, so it has to be found before LookAt moves the
        // player to the safe.
        var code = House.GetObjectComponents<PinCodeController>().MinBy(code => Vector3.Distance(code.Transform.Position, Player.Transform.Position))!;
        Assert.True(code.CodeTextEnabled && Vector3.Distance(code.Transform.Position, Player.Transform.Position) < 4);
        LookAt(safe);
        Strike(Key.E);
        Until(() => Get<DialogManager>().IsDialogReady(typeof(PinCodeDialog)) && Scenes.Find("InputLockFog") is null);
        _run.Frames(50);
        // Digit keys follow one another: '7' gives Digit0 + 7, which is Digit7.
        foreach (var digit in code.PinCode) Strike(Key.Digit0 + (digit - '0'));
        Strike(Key.Enter);
        Until(() => !Get<DialogManager>().HasAnyDialog() && !Player.IsMovementLocked);
    }

    /// <summary>Goes where the thing is in reach and in sight, and turns to it. What hides it is opened.</summary>
    private void LookAt(SceneObject thing)
    {
        var middle = Middle(thing);
        var select = Get<SelectService>();
        // Names of lockers already opened, so that none is struck twice. They also go into the
        // message when the search fails.
        var seen = new HashSet<string>();
        // Between two bars one looks through.
        foreach (var beside in new[] { 0, 0.07f })
        for (var away = 0.7f; away < 2.4f; away += 0.3f)
        {
            // Tries twelve directions at each of six distances, from 0.7 to 2.2, first aiming at
            // the middle and then a little beside it.
            for (var turn = 0; turn < 360; turn += 30)
            {
                var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
                var place = middle + new Vector3(sin, 0, cos) * away;
                // The search starts 1 below the thing's middle and takes floor within 1.2 of
                // there. Places without floor are skipped.
                if (!Nav.Nearest(place with { Y = middle.Y - 1 }, 1.2f, new NavFilter { Agent = "Humanoid" }, out var floor)) continue;
                // The offset is at right angles to the line of sight: at turn 0 the player stands
                // along Z and aims 0.07 along X.
                Face(floor, middle + new Vector3(cos, 0, -sin) * beside);
                if (select.Selected?.Target == thing) return;
                if (select.Selected is StateInteractObjectController cover && cover.ObjectType == WorldObjectType.LOCKER && seen.Add(cover.Name))
                {
                    Strike(Key.E);
                    _run.Frames(60);
                    // Opening the cover may have moved the thing, so it is measured again for the
                    // checks that follow.
                    middle = Middle(thing);
                    if (select.Selected?.Target == thing) return;
                }
            }
        }
        throw new InvalidOperationException($"Nobody can look at {thing.Name} at {thing.Transform.Position}, only at {string.Join(", ", seen)}");
    }

    /// <summary>
    /// The centre of what is drawn, since an object's own position may lie at its edge or foot.
    /// </summary>
    private static Vector3 Middle(SceneObject thing) => thing.InChildren<Renderer>()?.Bounds.Center ?? thing.Transform.Position;

    private void Face(Vector3 floor, Vector3 point)
    {
        Player.SetPosition(new Position(floor.X, floor.Y, floor.Z));
        // Needs the new position, because the angle is measured from the camera, which moves with
        // the player. The body takes the turn and the camera the tilt.
        var look = Angles.ToEuler(Angles.Look(point - Player.MainCameraContainer.Transform.Position));
        Player.SetRotation(0, look.Y, 0);
        Player.CameraLocalRotation = Angles.FromEuler(look.X, 0, 0);
        _run.Frames(2);
    }

    /// <summary>
    /// Frames between press and release let the game see both, and those after it keep two strikes
    /// of one key apart.
    /// </summary>
    private void Strike(Key key)
    {
        _run.Hands.Press(key);
        _run.Frames(2);
        _run.Hands.Release(key);
        _run.Frames(3);
    }

    private void Until(Func<bool> done)
    {
        // A failed wait is repeated until two minutes have passed; then the test fails with the
        // log of the run.
        var time = Stopwatch.StartNew();
        while (!_run.Until(done)) Assert.True(time.Elapsed.TotalMinutes < 2, _run.Log);
    }
}
