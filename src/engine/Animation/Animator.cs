namespace Engine;

/// <summary>
/// Plays the clips of a controller's states on its object and what lies below. On objects of the interface it runs in real time
/// and starts anew with each activation; on all others it runs in game time and goes on where it stood.
/// </summary>
public class Animator : SceneComponent
{
    private readonly Dictionary<ClipState, (Track Track, Slot Slot)[]> _bound = [];
    private readonly Dictionary<(object, string), Slot> _slots = [];
    private readonly List<ClipEvent> _due = [];
    private readonly HashSet<int> _unknown = [];
    private AnimatorController? _controller;
    private float[] _values = [];
    private bool? _gameTime, _keepState;

    private Playhead _current, _next;
    private StateWay? _way;
    private double _blendTime;
    private bool _resting;

    /// <summary>The frame in which the current state was reached. It stays current for one more frame, or code that waits for it would miss it.</summary>
    private int _arrived;

    /// <summary>
    /// True until the first step after <see cref="Rebind"/>. Code that calls it mostly wants another state at once, so the start
    /// state may then be left before it sends any events.
    /// </summary>
    private bool _rebound;
    private int _seenActivation = -1;

    public AnimatorController? Controller
    {
        get => _controller;
        set
        {
            if (_controller == value) return;
            RestorePose();
            _bound.Clear();
            _slots.Clear();
            _controller = value;
            _values = new float[value?.Params.Count ?? 0];
            Start();
        }
    }

    /// <summary>How many times as fast clips and transitions are played.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Whether the animator stands still while the game is paused.</summary>
    public bool GameTime
    {
        get => _gameTime ?? Transform is not RectTransform;
        set => _gameTime = value;
    }

    /// <summary>Whether the animator goes on where it stood when its object is activated again.</summary>
    public bool KeepState
    {
        get => _keepState ?? Transform is not RectTransform;
        set => _keepState = value;
    }

    public IReadOnlyList<ParamInfo> Params => _controller?.Params ?? [];

    /// <summary>The state that is played; during a transition still the old one.</summary>
    public AnimatorState Current => _current.State;

    public AnimatorState Next => InTransition ? _next.State : default;

    public bool InTransition => _way != null;

    /// <summary>The number of a name: the same in every run of the program, and never 0.</summary>
    public static int Hash(string name)
    {
        var hash = 2166136261;
        foreach (var letter in name) hash = (hash ^ letter) * 16777619;
        return hash == 0 ? 1 : (int)hash;
    }

    public void SetFloat(string name, float value) => Set(Hash(name), value, name);

    public void SetFloat(int id, float value) => Set(id, value);

    public void SetInt(string name, int value) => Set(Hash(name), value, name);

    public void SetInt(int id, int value) => Set(id, value);

    public void SetBool(string name, bool value) => Set(Hash(name), value ? 1 : 0, name);

    /// <summary>For a trigger the same as <see cref="SetTrigger(int)"/> or <see cref="ResetTrigger(int)"/>.</summary>
    public void SetBool(int id, bool value) => Set(id, value ? 1 : 0);

    /// <summary>The trigger stays set until a transition uses it.</summary>
    public void SetTrigger(string name) => Set(Hash(name), 1, name);

    public void SetTrigger(int id) => Set(id, 1);

    public void ResetTrigger(string name) => Set(Hash(name), 0, name);

    public void ResetTrigger(int id) => Set(id, 0);

    public bool GetBool(string name) => GetBool(Hash(name));

    public bool GetBool(int id) => _controller?.PlaceOf(id) is { } place and >= 0 && _values[place] != 0;

    /// <summary>Goes back to the first pose and the start state, and clears all parameters.</summary>
    public void Rebind()
    {
        Array.Clear(_values);
        _rebound = true;
        Start();
    }

    internal override void OnRunning(bool running)
    {
        if (!running)
        {
            AnimationSystem.Leave(this);
            return;
        }
        AnimationSystem.Join(this);
        // If only the component was switched off and on, it goes on where it stood.
        if (_seenActivation == Object.Activations) return;
        var first = _seenActivation < 0;
        _seenActivation = Object.Activations;
        if (first || !KeepState) Start();
    }

    internal void Step()
    {
        if (_controller == null || GameTime && Clock.Delta == 0) return;
        if (_way == null && (_rebound || Clock.Frame > _arrived)) Leave();
        _rebound = false;
        var seconds = (GameTime ? Clock.GameDeltaMicros : Clock.RealDeltaMicros) / 1e6 * Speed;
        if (_way != null) Change(seconds);
        else Play(seconds);
    }

    internal void SendEvents()
    {
        // A called method may switch this animator off: then the other events wait until it is switched on again.
        while (_due.Count > 0 && Told)
        {
            var next = _due[0];
            _due.RemoveAt(0);
            next.Send(Object);
        }
    }

    private void Start()
    {
        _way = null;
        _resting = false;
        _due.Clear();
        _arrived = Clock.Frame;
        _current = new Playhead(_controller?.Start);
        if (_controller == null || !Running) return;
        RestorePose();
        Pose(_current, 1);
    }

    private void Leave()
    {
        foreach (var way in _current.Clip!.Ways)
        {
            if (_current.Time + Playhead.Rounding < way.Exit || !Open(way)) continue;
            foreach (var condition in way.Conditions)
            {
                if (_controller!.Params[condition.Param].Kind == ParamKind.Trigger) _values[condition.Param] = 0;
            }
            _way = way;
            _blendTime = 0;
            foreach (var (_, slot) in Bound(way.To)) slot.Hold();
            _next = new Playhead(way.To, TurnsBack(way) ? NearestTo(way.To) : 0);
            return;
        }
    }

    /// <summary>Whether a movement is reversed half-way, as when the player shuts a door that is still opening.</summary>
    private bool TurnsBack(StateWay way) => GameTime && _current.Clip!.Clip != null && way.Seconds == 0 && !way.To.Loop && way.To != _current.Clip && !_current.Ended && _current.Time > 0;

    /// <summary>Finds the moment in a state's clip, as a share of its length, at which everything stands most nearly as it does now.</summary>
    private double NearestTo(ClipState state)
    {
        const int Steps = 24;
        var (best, step) = (0.0, 1.0 / Steps);
        for (var pass = 0; pass < 2; pass++, step /= Steps)
        {
            var (middle, least) = (best, float.MaxValue);
            for (var i = pass == 0 ? 0 : -Steps; i <= Steps; i++)
            {
                var at = Math.Clamp(middle + i * step, 0, 1);
                var gap = 0f;
                foreach (var (track, slot) in Bound(state)) gap += track.Gap(slot, (float)at * state.Length);
                if (gap < least - 1e-6f) (best, least) = (at, gap);
            }
        }
        return best;
    }

    private bool Open(StateWay way)
    {
        foreach (var condition in way.Conditions)
        {
            if (!condition.Holds(_values)) return false;
        }
        return true;
    }

    private void Change(double seconds)
    {
        _current.Advance(seconds, null);
        _next.Advance(seconds, _due);
        _blendTime += seconds;
        var share = _way!.Seconds > 0 ? (float)Math.Min(1, _blendTime / _way.Seconds + Playhead.Rounding) : 1;
        Pose(_next, share);
        if (share < 1) return;
        _current = _next;
        _way = null;
        _resting = _current.Ended;
        _arrived = Clock.Frame;
    }

    private void Play(double seconds)
    {
        _current.Advance(seconds, _due);
        if (_resting) return;
        Pose(_current, 1);
        _resting = _current.Ended;
    }

    private void Pose(Playhead at, float share)
    {
        foreach (var (track, slot) in Bound(at.Clip!)) track.Play(slot, at.Seconds, share);
    }

    private void RestorePose()
    {
        foreach (var slot in _slots.Values) slot.Restore();
    }

    /// <summary>The tracks of a state, each with what it moves. They are looked up only once.</summary>
    private (Track Track, Slot Slot)[] Bound(ClipState state)
    {
        if (_bound.TryGetValue(state, out var bound)) return bound;
        var found = new List<(Track, Slot)>();
        foreach (var track in state.Clip?.Tracks ?? [])
        {
            if (TrackOwner.Find(Object, track) is { } owner) found.Add((track, SlotFor(track, owner)));
            else Log.Warning($"The clip {state.Clip!.Name} finds no {track.Path} with {track.Target.Member.Name} below {Object.Name}.");
        }
        return _bound[state] = [.. found];
    }

    private Slot SlotFor(Track track, object owner)
    {
        var key = (owner, track.Target.Member.Name);
        if (!_slots.TryGetValue(key, out var slot)) _slots[key] = slot = track.Bind(owner);
        return slot;
    }

    private void Set(int id, float value, string? name = null)
    {
        if (_controller == null) return;
        var place = _controller.PlaceOf(id);
        if (place >= 0) _values[place] = value;
        else if (_unknown.Add(id)) Log.Warning($"The animator of {Name} has no parameter {name ?? id.ToString()}.");
    }
}
