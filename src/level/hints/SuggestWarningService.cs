namespace Noxel.Suggest;

/// <summary>Says so when the monster is where a hint leads.</summary>
public sealed class SuggestWarningService
{
    /// <summary>Metres from the way. Where it ends on another floor, the player can't hear the monster before he is there.</summary>
    private const float Near = 5, NearBelowOrAbove = 10;

    /// <summary>Seconds in which the same hint says the same again: the player can't follow the monster by asking on and on.</summary>
    private const float Memory = 60;

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private SuggestPathService _pathService = null!;
    private SuggestStepDescriptor? _step;
    private string? _warning;
    private float _until;

    /// <summary>For the way that is shown; none when it is free.</summary>
    public string? Find(SuggestStepDescriptor step)
    {
        if (step == _step && Clock.Time < _until) return _warning;
        (_step, _until) = (step, Clock.Time + Memory);
        return _warning = Look();
    }

    private string? Look()
    {
        var world = _world.Require();
        if (world.Player is not { } player || world.FindComponent<MonsterController>() is not { Object.ActiveInScene: true } monster) return null;
        var (from, there) = (player.Transform.Position, monster.Transform.Position);
        var elsewhere = NoxelWorld.IsDifferentFloor(from, there);
        if (_pathService.DistanceTo(there) > (elsewhere && !NoxelWorld.IsDifferentFloor(there, _pathService.Goal) ? NearBelowOrAbove : Near)) return null;
        return !elsewhere ? "#hint_monsterNear" : there.Y < from.Y ? "#hint_monsterBelow" : "#hint_monsterAbove";
    }
}
