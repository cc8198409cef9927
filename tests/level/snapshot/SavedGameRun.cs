/*
 * Runs the whole game for tests that leave it and open it again. The constructor and OpenAgain
 * both end in OpenMenu, which waits for the menu and listens for mornings; from there a test calls
 * Play, or clicks to continue and calls Morning. The services are resolved anew at each use, so
 * they belong to the program that is open now.
 */
namespace Noxel.Tests.Level.Snapshot;

/// <summary>The whole game with the real server, left and opened again at will.</summary>
public abstract class SavedGameRun : IDisposable
{
    private int _mornings;

    protected SavedGameRun(IDrawBackend? draw = null)
    {
        Run = new GameRun(draw: draw);
        OpenMenu();
    }

    protected GameRun Run { get; }
    protected static NoxelWorld World => Get<NoxelWorld>();
    protected static PlayerController Player => World.Player!;
    protected static SnapshotNetService Storage => Get<SnapshotNetService>();

    /// <summary>How many saves the server was sent.</summary>
    protected int Saves => Run.Outage.Calls.Count(call => call.EndsWith("snapshot/save"));

    public void Dispose()
    {
        Run.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static T Get<T>() => AppContext.Resolve<T>();

    protected void OpenAgain()
    {
        Run.OpenAgain();
        OpenMenu();
    }

    protected void Play(LevelDifficulty level)
    {
        var options = Get<GameDescriptor>().GetLevelOptions(level) ?? [];
        Get<SessionService>().CreateSession(Get<SessionBuilder>().Build(new GameSettings { LevelDifficulty = level, Options = options }));
        Morning();
    }

    /// <summary>Waits until the player can move in the morning.</summary>
    protected void Morning()
    {
        // Only a morning that begins after this line counts, so Morning must be called right after
        // the step that starts the game.
        var before = _mornings;
        Run.WaitFor(() => _mornings > before);
        Run.Frames(5);
    }

    protected void CloseWindowAndContinue()
    {
        Run.Hands.Window.CloseAsked = true;
        Run.Frames(2);
        Run.Hands.Window.CloseAsked = false;
        // Opening again ends the program, so the save has to have arrived first.
        Assert.True(Run.WaitFor(Storage.HasSaved()));
        OpenAgain();
        Run.Click("StartButtonContinue");
        Morning();
    }

    protected void Menu() => Run.WaitFor(() => Scenes.FindFirst<MainMenuPanel>() != null);

    private void OpenMenu()
    {
        Run.WaitForStart();
        Menu();
        Run.Frames(100);
        // Added again after each start, as the listeners of the last program are gone with it.
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => _mornings++);
    }
}
