/*
 * Starts, saves, restores and loses games, and switches a few traits of the player. Commands that
 * touch the player or save the game go through InHouse; the others need only the permission.
 * Saving and loading are promise chains that end in one error handler each.
 */
namespace Noxel.Console;

/// <summary>Commands about the player and the game that runs.</summary>
public static partial class ConsoleCommandFactory
{
    [ConsoleMethod("test", "Begin a practice game; 1 with the tutorial, 0 without")]
    public static void StartTestGame(int tutorialCode) => IfAllowed(() =>
    {
        var session = AppContext.Resolve<SessionBuilder>().BuildTestSession();
        // Only 1 turns the tutorial on; 0, 2 or -1 all leave it off. It is set before the session
        // is handed over.
        session.NeedTutorial = tutorialCode == 1;
        AppContext.Resolve<SessionService>().CreateSession(session);
    });

    /// <summary>
    /// The snapshot is made inside Then, so an exception while making it is logged like a failed
    /// save. A save can also fail quietly by answering false.
    /// </summary>
    [ConsoleMethod("snCreate", "Save the game now")]
    public static void CreateSnapshot() => InHouse(_ => Promise.Resolved()
        .Then(() => AppContext.Resolve<SnapshotNetService>().Save(AppContext.Resolve<NoxelSnapshotService>().CreateSnapshot()))
        .Done(
            saved =>
            {
                if (saved) _logger.Info("The game is saved");
                else _logger.Error("The game could not be saved");
            },
            error => _logger.Error("The game could not be saved", error)));

    [ConsoleMethod("snApply", "Go back to the saved game")]
    public static void ApplySnapshot() => IfAllowed(() =>
    {
        var saves = AppContext.Resolve<SnapshotNetService>();
        saves.HasSaved().Then(saved =>
        {
            // Both branches return a promise, so the chain waits for loading and applying, and an
            // error in either reaches the handler below. Having no saved game is a normal end and
            // logs only the warning.
            if (saved) return saves.Load().Then(AppContext.Resolve<NoxelSnapshotService>().ApplySnapshot);
            _logger.Warn("There is no saved game");
            return Promise.Resolved();
        }).Done(null, error => _logger.Error("The saved game could not be loaded", error));
    });

    [ConsoleMethod("lose", "Lose the game")]
    public static void Lose() => InHouse(world =>
    {
        // The lives go first, so that the death that follows finds none left. Without this step it
        // would be the same as die.
        AppContext.Resolve<SessionService>().RemoveAllPlayerLives();
        world.Player!.Die();
    });

    [ConsoleMethod("die", "Lose a day")]
    public static void Die() => InHouse(world => world.Player!.Die());

    /// <summary>
    /// True switches the NavAgent off, hence the negation; false brings it back.
    /// </summary>
    [ConsoleMethod("god", "Walk through walls")]
    public static void WalkThroughWalls(bool enabled) => InHouse(world => world.Player!.Object.RequireComponent<NavAgent>().Enabled = !enabled);

    [ConsoleMethod("postproc", "Switch the effects of the whole picture")]
    public static void SetPostProcessing(bool enabled) => InHouse(world => world.Player!.PostProcessEnabled = enabled);

    [ConsoleMethod("incPlayCount", "Count more games as played")]
    public static void IncreasePlayCount(int count) => IfAllowed(() => AppContext.Resolve<TechSettingsService>().ForceIncreasePlayCount(count));
}
