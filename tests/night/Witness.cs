namespace Noxel.Night;

/// <summary>Sees all that happens in the game, of which the player knows only his part, and keeps the record.</summary>
internal sealed class Witness
{
    /// <summary>Seconds without anything new, and of a whole game, after which the game counts as stuck.</summary>
    private const double Patience = 600, LongestGame = 3 * 3600;
    private const double BetweenMemories = 300;

    private readonly GameRecord _record;
    private readonly Action<string> _tell;

    /// <summary>What has happened since the morning. If it happens again, it is nothing new.</summary>
    private readonly HashSet<string> _today = [];
    private NoxelWorld? _house;
    private HouseRooms _rooms = null!;
    private Uses _uses = null!;
    private Hunt _hunt = null!;
    private Deaths _deaths = null!;
    private double _lastNews, _nextMemory;

    public Witness(GameRecord record, Action<string> tell)
    {
        (_record, _tell) = (record, tell);
        // The program may have been closed and started again in the middle of the game. The memory of the first run doesn't count.
        _record.FirstMemory = 0;
        var days = AppContext.Resolve<IterationService>();
        days.AddListener<IterationEvent>(IterationEvent.START_COMPLETED, OnDayBegun);
        days.AddListener<IterationFinishedEvent>(IterationFinishedEvent.FINISHED, OnDayOver);
    }

    /// <summary>True while the player can move.</summary>
    public bool Awake { get; private set; }

    private static double Now => Clock.RealTime;

    /// <summary>Called after each frame.</summary>
    public void Watch()
    {
        if (Now - _lastNews > _record.LongestLull.Length) _record.LongestLull = new Span(Now - _lastNews, _lastNews / 60);
        if (Now - _lastNews > Patience) _record.Stuck ??= $"nothing new for {Patience / 60} minutes";
        if (Now > LongestGame) _record.Stuck ??= $"not over after {LongestGame / 3600} hours";
        if (!Awake) return;
        _record.Played += Clock.Delta;
        if (_record.Played >= _nextMemory) MeasureMemory();
        var feet = _house!.Player!.Transform.Position;
        var room = _rooms.At(feet with { Y = feet.Y + 0.5f })?.RoomId;
        if (room != null) Happened("enters " + room);
        _hunt.Watch();
        _deaths.Watch(room ?? "between rooms");
        _uses.Watch();
    }

    private void OnDayBegun(IterationEvent evt)
    {
        var house = AppContext.Resolve<NoxelWorld>();
        if (house != _house)
        {
            _house = house;
            _rooms = AppContext.Resolve<HouseRooms>();
            _uses = new Uses(house, _record, Happened);
            _hunt = new Hunt(house, _record, _tell);
            _deaths = new Deaths(house, _hunt, _record, Happened);
        }
        if (!evt.Resumed) _record.Days++;
        Awake = true;
        _today.Clear();
        _hunt.BeginDay();
        Happened($"wakes up on day {_record.Days}");
    }

    private void OnDayOver(IterationFinishedEvent evt)
    {
        Awake = false;
        if (evt.FinishReason == FinishReason.WIN) _record.WayOut = evt.WinQuest.ToString();
        Happened($"day {_record.Days} ends: {evt.FinishReason}");
    }

    private void Happened(string what)
    {
        if (!_today.Add(what)) return;
        _lastNews = Now;
        _tell(what);
    }

    private void MeasureMemory()
    {
        _nextMemory = _record.Played + BetweenMemories;
        _record.LastMemory = GC.GetTotalMemory(forceFullCollection: true) / 1e6;
        if (_record.FirstMemory == 0) _record.FirstMemory = _record.LastMemory;
    }
}
