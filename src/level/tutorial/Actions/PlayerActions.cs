/*
 * Tutorial steps that act on the player: they lock his movement, turn him, switch his sounds, play
 * a scene and wake him up afterwards. Configure reads the settings and Execute applies them.
 * Freezing, the cutscene and the wake-up also clean up in DoDestroy. The cutscene and the wake-up
 * step meet only in the CutsceneManager: one starts the scene, the other reacts to its finish
 * event.
 */
namespace Noxel.Tutorial;

/// <summary>Keeps the player from walking, from looking around, or from both.</summary>
public sealed class TutorialFreezePlayer : TutorialStepAction
{
    [Inject] private TutorialHold _hold = null!;
    /// <summary>
    /// Null means that the descriptor doesn't name this lock; Execute and DoDestroy then both leave
    /// it alone.
    /// </summary>
    private bool? _rotation, _movements;
    private bool _needDestroy = true;
    private (bool Rotation, bool Movements) _before;

    public override void Configure(TutorialActionDescriptor descriptor)
    {
        (_rotation, _movements) = (descriptor.GetFlag("rotation"), descriptor.GetFlag("movements"));
        // Without needDestroy the locks aren't recorded: _before stays (false, false), and
        // DoDestroy releases the locks that this step names. With true it brings back the values
        // read here, and with false it changes nothing.
        if (descriptor.GetFlag("needDestroy") is not { } needDestroy) return;
        _needDestroy = needDestroy;
        _before = (_hold.RotationLocked, _hold.MovementLocked);
    }

    public override void Execute()
    {
        if (_rotation is { } rotation) _hold.RotationLocked = rotation;
        if (_movements is { } movements) _hold.MovementLocked = movements;
    }

    public override string ToString() => "TutorialFreezePlayerMovements()";

    protected override void DoDestroy()
    {
        if (!_needDestroy) return;
        if (_rotation != null) _hold.RotationLocked = _before.Rotation;
        if (_movements != null) _hold.MovementLocked = _before.Movements;
    }
}

public sealed class TutorialLockAtPointAction : TutorialStepAction
{
    private const float Speed = 1.5f;

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private PlayerService _playerService = null!;
    private string _target = "";

    public override void Configure(TutorialActionDescriptor descriptor) => _target = descriptor.Require("target");

    /// <summary>
    /// The target is looked up by name only now, and Execute doesn't wait for the turn to end.
    /// </summary>
    public override void Execute() => _playerService.RotateUntilAligned(_world.Require().RequireGameObjectByName(_target), Speed).Done();
}

public sealed class TutorialMutePlayerSoundAction : TutorialStepAction
{
    [Inject] private PlayerSoundService _playerSoundService = null!;
    private bool _enabled;

    public override bool Lasts => true;

    public override void Configure(TutorialActionDescriptor descriptor) => _enabled = descriptor.RequireFlag("enabled");

    public override void Execute() => _playerSoundService.SoundsEnabled = _enabled;
}

public sealed class TutorialPlayCutsceneAction : TutorialStepAction
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialPlayCutsceneAction>();

    [Inject] private TutorialUIManager _tutorialUIManager = null!;
    [Inject] private CutsceneManager _cutsceneManager = null!;
    [Inject] private AudioService _audioService = null!;
    private List<SubsData> _subs = [];

    public override void Configure(TutorialActionDescriptor descriptor)
    {
        // Each line lasts until the next one starts: lines at 0:00, 0:04 and 0:10 give entries (0,
        // 4) and (4, 6). The pairs are made before the sorting, so lines out of order would give
        // negative lengths. Fewer than two lines give no entry, and Execute then passes null.
        var lines = descriptor.TutorialAttributeDescriptors.ConvertAll(line => (Start: ParseTime(line.Start), line.Text));
        // The last line isn't shown: it only marks the end of the one before.
        _subs = [.. lines.Zip(lines.Skip(1), (line, next) => new SubsData(line.Start, next.Start - line.Start, line.Text)).OrderBy(subs => subs.StartTime)];
        WaitInit(() => _tutorialUIManager.TutorialContainer != null);
    }

    public override void Execute()
    {
        _logger.Trace("Show the cutscene of the tutorial");
        _cutsceneManager.ShowCutscene(CutsceneType.TUTORIAL, _subs.Count > 0 ? _subs : null)
            .Catch(error => _logger.Error("The first scene can't be shown", error)).Done();
    }

    protected override void DoDestroy() => _audioService.UnMute();

    /// <summary>
    /// "1:05" gives 65. Text without a colon or with two of them throws, but seconds above 59 pass:
    /// "0:75" gives 75.
    /// </summary>
    private static long ParseTime(string text) => text.Split(':') is [var minutes, var seconds]
        ? long.Parse(minutes) * 60 + long.Parse(seconds)
        : throw new FormatException($"'{text}' is no time of minutes and seconds");
}

/// <summary>Lets the player wake up after a scene.</summary>
public sealed class TutorialPlayPlayerAnimationAction : TutorialStepAction
{
    [Inject] private CutsceneManager _cutsceneManager = null!;
    [Inject] private PlayerService _playerService = null!;

    public override void Configure(TutorialActionDescriptor descriptor)
    {
    }

    public override void Execute() => _cutsceneManager.PlayCutsceneFinished += WakeUp;

    /// <summary>
    /// Without this the manager would keep a reference to the step and wake the player after later
    /// scenes too.
    /// </summary>
    protected override void DoDestroy() => _cutsceneManager.PlayCutsceneFinished -= WakeUp;

    private void WakeUp() => _playerService.PlayStartAnimation().Done();
}
