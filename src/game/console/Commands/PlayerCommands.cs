namespace Noxel.Console;

/// <summary>Commands about the player and the game that runs.</summary>
public static partial class ConsoleCommandFactory
{
    [ConsoleMethod("test", "run game in test mode")]
    public static void StartTestGame(int tutorialCode) => IfAllowed(() =>
    {
        var session = AppContext.Resolve<SessionBuilder>().BuildTestSession();
        session.NeedTutorial = tutorialCode == 1;
        AppContext.Resolve<SessionService>().CreateSession(session);
    });

    [ConsoleMethod("snCreate", "create snapshot")]
    public static void CreateSnapshot() => IfAllowed(() => Promise.Resolved()
        .Then(() => AppContext.Resolve<SnapshotNetService>().Save(AppContext.Resolve<NoxelSnapshotService>().CreateSnapshot()))
        .Done(
            saved =>
            {
                if (saved) _logger.Info("Save gameSnapshot successfully");
                else _logger.Error("Save gameSnapshot error");
            },
            error => _logger.Error("Save gameSnapshot error", error)));

    [ConsoleMethod("snApply", "apply snapshot")]
    public static void ApplySnapshot() => IfAllowed(() =>
    {
        var saves = AppContext.Resolve<SnapshotNetService>();
        saves.HasSaved().Then(saved =>
        {
            if (saved) return saves.Load().Then(AppContext.Resolve<NoxelSnapshotService>().ApplySnapshot);
            _logger.Warn("No saved gameSnapshot");
            return Promise.Resolved();
        }).Done(null, error => _logger.Error("Apply gameSnapshot error", error));
    });

    [ConsoleMethod("lose", "Lose game")]
    public static void Lose() => InHouse(world =>
    {
        AppContext.Resolve<SessionService>().RemoveAllPlayerLives();
        world.Player!.Die();
    });

    [ConsoleMethod("die", "Kill player")]
    public static void Die() => InHouse(world => world.Player!.Die());

    [ConsoleMethod("god", "You can walk throw walls")]
    public static void WalkThroughWalls(bool enabled) => InHouse(world => world.Player!.Object.RequireComponent<NavAgent>().Enabled = !enabled);

    [ConsoleMethod("postproc", "enable or disable PostProcesing")]
    public static void SetPostProcessing(bool enabled) => InHouse(world => world.Player!.PostProcessEnabled = enabled);

    [ConsoleMethod("incPlayCount", "Increase play count")]
    public static void IncreasePlayCount(int count) => IfAllowed(() => AppContext.Resolve<TechSettingsService>().ForceIncreasePlayCount(count));
}
