namespace Noxel.Suggest;

/// <summary>Finds the warning for a hint that leads the player past the monster.</summary>
public sealed class SuggestWarningService
{
    /// <summary>Metres from the way within which the player is warned of the monster. The second counts for a floor on which he can't hear it yet.</summary>
    private const float Near = 5, NearBelowOrAbove = 10;

    /// <summary>Seconds for which the same hint keeps its warning, so that the player can't track the monster by asking again and again.</summary>
    private const float Memory = 60;

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private SuggestPathService _pathService = null!;
    private SuggestStepDescriptor? _step;
    private string? _warning;
    private float _until;

    /// <summary>The warning for the way that is shown; null when the way is free.</summary>
    public string? Find(SuggestStepDescriptor step)
    {
        if (step == _step && Clock.Time < _until) return _warning;
        (_step, _until) = (step, Clock.Time + Memory);
        return _warning = Look();
    }

    /// <summary>After a death the monster is elsewhere.</summary>
    public void Forget() => _step = null;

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
