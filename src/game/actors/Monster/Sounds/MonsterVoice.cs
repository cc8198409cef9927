/*
 * Turns the monster's state changes into sounds. Each change goes through Change, which drops the
 * planned sound, says what fits the new state and may plan a follow-up with Later. OnUpdate plays
 * that follow-up when its time has come, and also watches for the monster nearing a hiding place.
 * There is only one slot for a planned sound, so planning another replaces it.
 */
using Engine;
using IoC.Attribute;
using IoC.Util;
using Noxel.Location;
using Noxel.Location.Event;
using Noxel.Player;
using Noxel.Resource.Sound;
using ZelkCommons.Event;
using ZelkCommons.Extension;

namespace Noxel.Monster;

/// <summary>
/// One hears what it is about. It hums while it knows nothing; the song breaks off when it has heard something. It says one
/// thing at a time.
/// </summary>
public sealed class MonsterVoice : SceneComponent
{
    /// <summary>
    /// A prefix rather than a folder: Say("Lose") plays "Audio/Sound/MonsterLose".
    /// </summary>
    private const string Folder = "Audio/Sound/Monster";
    private const float ScreamPause = 10;
    private const float NearHidingPlace = 5;

    /// <summary>Of giving up and the silence behind it.</summary>
    private const float LoseTime = 5;

    /// <summary>Of drawing in air.</summary>
    private const float NoticeTime = 1.7f;

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private MonsterController _monster = null!;
    private SoundExtensionComponent _throat = null!;
    private MonsterState _state;
    private Action? _next;
    /// <summary>
    /// Minus infinity lets the first chase scream whatever the clock shows.
    /// </summary>
    private float _nextTime, _screamed = float.NegativeInfinity;
    private int _hum;
    /// <summary>
    /// _hunted lasts from a chase until the next patrol, which then begins with "Lose". _searched
    /// holds back the search sound, either because it has been played or because "Notice" is still
    /// sounding.
    /// </summary>
    private bool _hunted, _searched;

    /// <summary>The part that sounds.</summary>
    public SceneObject Throat { get; private set; } = null!;

    protected override void OnStarted()
    {
        // Has to come first, since the subscription below needs the injected world.
        AppContext.Inject(this);
        _monster = Object.RequireComponent<MonsterController>();
        _throat = Throat.RequireComponent<SoundExtensionComponent>();
        _listening.To<MonsterStateEvent>(_world.Require(), MonsterStateEvent.CHANGED, evt =>
        {
            // A repeated state is ignored, as it would cut off the sound and start the waiting
            // time again.
            if (evt.MonsterState != _state) Change(evt.MonsterState);
        });
    }

    protected override void OnUpdate()
    {
        if (!_searched && IsAboutToSearch())
        {
            _searched = true;
            Say("Search");
            // Drops a planned hum or pant, which would otherwise sound over the scratching.
            _next = null;
        }
        if (_next is not { } next || Clock.Time < _nextTime) return;
        // Emptied before the call, because Hum and Pant plan themselves again and clearing
        // afterwards would delete that.
        _next = null;
        next();
    }

    protected override void OnDestroyed() => _listening.End();

    private void Change(MonsterState state)
    {
        var before = _state;
        _state = state;
        _searched = false;
        _next = null;
        // A scream keeps its first two seconds even if the state changes meanwhile.
        if (Clock.Time > _screamed + 2) _throat.StopSound();
        switch (state)
        {
            case MonsterState.PATROLLING when _hunted:
                _hunted = false;
                Say("Lose");
                Later(LoseTime, Hum);
                break;
            case MonsterState.PATROLLING: Later(1.5f, Hum); break;
            case MonsterState.INVESTIGATING_NOIZE or MonsterState.HEARD_FOOTSTEP:
                Say("Notice");
                _searched = true;
                // Frees the search sound after 1.7 seconds, so that a monster already near the
                // hiding place doesn't drown its own "Notice".
                Later(NoticeTime, () => _searched = false);
                break;
            case MonsterState.CHASING_PLAYER:
                _hunted = true;
                Scream();
                break;
            // Within a frame it may lose the trail and find it again.
            case MonsterState.IDLE when _hunted && before == MonsterState.NONE: Say("Sniff"); break;
        }
    }

    private void Scream()
    {
        // With a scream at 20 s, a chase starting at 27 s stays without one and pants from 29.1 s;
        // one starting after 30 s screams again.
        if (Clock.Time > _screamed + ScreamPause)
        {
            _screamed = Clock.Time;
            Say("Scream");
        }
        Later(2.1f, Pant);
    }

    private void Pant()
    {
        Say("Pant");
        Later(2.1f, Pant);
    }

    private void Hum()
    {
        // Alternates between the two hums: 0 gives 2 at the first call, then 2 gives 1 and 1 gives
        // 2.
        _hum = 3 - Math.Max(1, _hum);
        Say("Hum" + _hum);
        Later(Rng.Between(6f, 9f), Hum);
    }

    /// <summary>Nails along the wood: whoever is inside still has a moment.</summary>
    private bool IsAboutToSearch()
    {
        // While patrolling or following a noise, the goal counts only if the waypoint belongs to a
        // hiding place. Other states give null and so no sound.
        var place = _state switch
        {
            MonsterState.SEARCH_SAFE_PLACE => _monster.Destination,
            MonsterState.PATROLLING or MonsterState.HEARD_FOOTSTEP or MonsterState.INVESTIGATING_NOIZE
                when _monster.CurrentWaypoint?.InteractObject is SafePlaceController => _monster.Destination,
            _ => null,
        };
        return place is { } goal && _monster.IsNear(goal, NearHidingPlace);
    }

    private void Later(float seconds, Action action) => (_nextTime, _next) = (Clock.Time + seconds, action);

    private void Say(string what) => _throat.PlaySound(Folder + what);
}
