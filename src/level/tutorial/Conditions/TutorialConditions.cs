/*
 * Holds the conditions that a tutorial step can wait for, such as elapsed time, a look, a swipe, a
 * place or the end of a cutscene. Configure sets what Check compares with, so it must come first.
 * Init starts the clocks and subscribes to events, and Destroy ends those subscriptions. Some
 * conditions ask a service or the world anew on each Check and may turn false again, while others
 * remember what has happened.
 */
namespace Noxel.Tutorial;

/// <summary>The base of conditions, most of which need nothing at their start and leave nothing behind.</summary>
public abstract class TutorialCondition : ITutorialCondition
{
    public virtual void Init()
    {
    }

    public virtual void Configure(TutorialConditionDescriptor descriptor)
    {
    }

    public abstract bool Check();

    public virtual void Destroy()
    {
    }
}

/// <summary>Waits for some seconds of game time: a pause doesn't count.</summary>
public sealed class TutorialWaitTimeCondition : TutorialCondition
{
    private float _duration, _startTime;

    public override void Init() => _startTime = Clock.Time;

    public override void Configure(TutorialConditionDescriptor descriptor) => _duration = descriptor.RequireSeconds("duration");

    /// <summary>
    /// With a duration of 3 and a start at 10 this is false at 12.9 and true from 13 on. A duration
    /// of 0 holds at the first check.
    /// </summary>
    public override bool Check() => _duration <= Clock.Time - _startTime;

    public override string ToString() => $"TutorialWaitTimeCondition(duration={_duration})";
}

/// <summary>The player looks at a thing for a moment. A glance in passing is not enough.</summary>
public sealed class TutorialSelectCondition : TutorialCondition
{
    private const float WaitTime = 0.2f;

    [Inject] private SelectService _selectService = null!;
    private string _targetId = "";
    private float _aimed;

    public override void Configure(TutorialConditionDescriptor descriptor) => _targetId = descriptor.Require("target");

    public override bool Check()
    {
        // Once reached, the result stays true, even if the player looks away afterwards.
        if (_aimed >= WaitTime) return true;
        var selected = _selectService.Selected.OrNull()?.Target.OrNull();
        // Each call adds one frame's time, so Check must run once per frame. At 0.1 seconds a
        // frame, two checks in a row on the target are enough; one check on anything else starts
        // again from 0. The descriptor's target must be the name as GetGameObjectNameWithOutSalt
        // returns it.
        _aimed = selected != null && NoxelWorld.GetGameObjectNameWithOutSalt(selected.Name) == _targetId ? _aimed + Clock.Delta : 0;
        return _aimed >= WaitTime;
    }
}

/// <summary>
/// Compares the present mode on each check and remembers nothing: a mode that was entered and left
/// between two checks is missed.
/// </summary>
public sealed class TutorialPlayerModeCondition : TutorialCondition
{
    [Inject] private PlayerService _playerService = null!;
    private PlayerMode _playerMode;

    public override void Configure(TutorialConditionDescriptor descriptor) => _playerMode = PlayerModeExtensions.ValueOf(descriptor.Require("mode"));

    public override bool Check() => _playerService.Mode == _playerMode;
}

/// <summary>The morning's scene is over, or the player has skipped it.</summary>
public sealed class TutorialAwakeCondition : TutorialCondition
{
    [Inject] private PlayerService _playerService = null!;

    public override bool Check() => !_playerService.WakesUp;
}

/// <summary>
/// Waits for a swipe to either side or, with needDoubleSwipe, for one to each side. The two may
/// come in any order and with any time between them.
/// </summary>
public sealed class TutorialSwipeCondition : TutorialCondition
{
    [Inject] private IGestureService _gestureService = null!;
    private bool _leftSwipe, _rightSwipe, _needDoubleSwipe;

    public override void Init() => _gestureService.AddSwipeHandler(OnSwipe, worldOnly: false);

    public override void Configure(TutorialConditionDescriptor descriptor) => _needDoubleSwipe = descriptor.RequireFlag("needDoubleSwipe");

    public override bool Check() => _needDoubleSwipe ? _leftSwipe && _rightSwipe : _leftSwipe || _rightSwipe;

    public override void Destroy() => _gestureService.RemoveSwipeHandler(OnSwipe);

    public override string ToString() => "TutorialSwipeCondition()";

    private void OnSwipe(Swipe swipe)
    {
        // Or-assignment keeps an earlier swipe: after one to the left, a later one to the right
        // leaves _leftSwipe true.
        _leftSwipe |= swipe.Check(HorizontalSwipeDirection.LEFT);
        _rightSwipe |= swipe.Check(HorizontalSwipeDirection.RIGHT);
    }
}

public sealed class TutorialMoveToPointCondition : TutorialCondition
{
    private const float Near = 1;

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private SceneObject _target = null!;

    /// <summary>
    /// Found once, so the world must exist and contain the target by now. The positions are read
    /// anew in Check, so a target that moves is followed.
    /// </summary>
    public override void Configure(TutorialConditionDescriptor descriptor) => _target = _world.Require().RequireGameObjectByName(descriptor.Require("target"));

    /// <summary>
    /// The distance is taken in all three dimensions and must be below 1: a target whose origin
    /// lies 1 or more above the player's can't be reached from beneath it.
    /// </summary>
    public override bool Check() =>
        System.Numerics.Vector3.Distance(_world.Require().Player!.Transform.Position, _target.Transform.Position) < Near;
}

/// <summary>Holds when the monster has arrived or goes nowhere. If the player has shut it out, the condition holds after a while.</summary>
public sealed class TutorialMonsterReachPosition : TutorialCondition
{
    [Inject] private MonsterService _monsterService = null!;
    private float _patience, _startTime;

    public override void Init() => _startTime = Clock.Time;

    /// <summary>
    /// Without patience the limit is infinite, and the monster's arrival alone decides. With a
    /// patience of 20 and Init at 100, the condition holds after 120 at the latest.
    /// </summary>
    public override void Configure(TutorialConditionDescriptor descriptor) =>
        _patience = descriptor.GetValue("patience") == null ? float.PositiveInfinity : descriptor.RequireSeconds("patience");

    public override bool Check() => _monsterService.MonsterController.ReachedDestination() || Clock.Time - _startTime > _patience;
}

/// <summary>
/// Waits for some seconds after a cutscene has finished, not from its beginning. One that finished
/// before Init isn't noticed, and until a finish is seen _playedTime is null and Check is false.
/// </summary>
public sealed class TutorialWaitVideoPlayedCondition : TutorialCondition
{
    [Inject] private CutsceneManager _cutsceneManager = null!;
    private float _duration;
    private float? _playedTime;

    public override void Init() => _cutsceneManager.PlayCutsceneFinished += OnVideoPlayFinished;

    public override void Configure(TutorialConditionDescriptor descriptor) => _duration = descriptor.RequireSeconds("duration");

    public override bool Check() => _playedTime is { } played && _duration <= Clock.Time - played;

    public override void Destroy() => _cutsceneManager.PlayCutsceneFinished -= OnVideoPlayFinished;

    /// <summary>
    /// A further cutscene that finishes sets the time again, so the wait starts anew.
    /// </summary>
    private void OnVideoPlayFinished() => _playedTime = Clock.Time;
}

/// <summary>
/// Leaves the judgement to the player service and gives it just the position of the view point, not
/// its rotation. The point is looked up once, in Configure.
/// </summary>
public sealed class TutorialPlayerAlignedToPosition : TutorialCondition
{
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private PlayerService _playerService = null!;
    private SceneObject _target = null!;

    public override void Configure(TutorialConditionDescriptor descriptor) =>
        _target = _world.Require().RequireGameObjectByName(descriptor.Require("viewPointName"));

    public override bool Check() => _playerService.IsAlignedToPosition(_target.Transform.Position);
}
