namespace Noxel.Tutorial;

/// <summary>
/// The boards before the gap in the landing's railing hold on the first day of a player's first game. On the second morning he finds
/// them broken, and can jump down from then on.
/// </summary>
public sealed class RailingService : SceneComponent, IWorldServiceInitiable
{
    private const string Gap = "LedgeTop", Boards = "GapBoards";

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IterationService _iterationService = null!;
    [Inject] private SessionRepository _sessionRepo = null!;

    public void Init() => _listening.To<IterationEvent>(_iterationService, IterationEvent.STARTED, _ =>
    {
        var holds = _sessionRepo.Require().RailingHolds;
        Switch(Boards, holds);
        Switch(Gap, !holds);
    });

    protected override void OnDestroyed() => _listening.End();

    private void Switch(string name, bool on)
    {
        if (_world.Require().Object.GetChildByPattern(name, includeNotActive: true) is { } thing) thing.Active = on;
    }
}
