namespace Noxel.Night;

/// <summary>Records what the player dies of, and where.</summary>
internal sealed class Deaths
{
    /// <summary>Metres from which the monster drags the player out of hiding, and seconds after that in which he can't get far.</summary>
    private const float Arm = 3, Escape = 6;

    private readonly NoxelWorld _house;
    private readonly Hunt _hunt;
    private readonly GameRecord _record;
    private string _room = "";
    private Death? _fate;
    private bool _hidden, _held;
    private double _pulledOut = double.NegativeInfinity, _released = double.NegativeInfinity;

    public Deaths(NoxelWorld house, Hunt hunt, GameRecord record, Action<string> happened)
    {
        (_house, _hunt, _record) = (house, hunt, record);
        house.AddListener<TrapEvent>(TrapEvent.TRAP_CAPTURED, _ => _held = true);
        house.AddListener<TrapEvent>(TrapEvent.TRAP_RELEASED, _ => (_held, _released) = (false, _record.Played));
        house.AddListener<TrapEvent>(TrapEvent.TRAP_CRITICAL_HIT, _ => _fate = new Death("trap", _room, Warned: true));
        house.AddListener<HitEvent>(HitEvent.BEFORE_HIT, _ => _fate = new Death(Blow(), _room, hunt.Warned));
        house.AddListener<PlayerEvent>(PlayerEvent.DIED, _ =>
        {
            var death = _fate ?? new Death("fall", _room, Warned: true);
            _record.Deaths.Add(death);
            (_fate, _held) = (null, false);
            happened($"dies in {death.Room}: {death.How}{(death.Warned ? "" : ", unwarned")}");
        });
    }

    public void Watch(string room)
    {
        _room = room;
        var player = _house.Player!;
        if (_hidden && !player.HiddenInSafePlace && Vector3.Distance(player.Transform.Position, _hunt.Monster.Transform.Position) < Arm) _pulledOut = _record.Played;
        _hidden = player.HiddenInSafePlace;
    }

    /// <summary>How the monster's blow came about. A trap has released the player by now, so that he can be struck.</summary>
    private string Blow()
    {
        if (_record.Played - _pulledOut < Escape) return "pulled out of hiding";
        return _held || _released == _record.Played ? "blow in a trap" : "blow";
    }
}
