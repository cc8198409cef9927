using System.Diagnostics;
using System.Globalization;

namespace Engine;

/// <summary>
/// Runs the frames: in a loop while the game is played, or one at a time in tests. Physics has a fixed time step. A process
/// can have only one host at a time.
/// </summary>
public sealed class EngineHost : IDisposable
{
    private const int MostSteps = 5;

    private readonly SynchronizationContext? _outerContext = SynchronizationContext.Current;
    private readonly (CultureInfo Own, CultureInfo? OfThreads) _outerCulture = (CultureInfo.CurrentCulture, CultureInfo.DefaultThreadCurrentCulture);
    private readonly MainContext _context = new();
    private readonly HostSystem[] _systems;
    private long _owedMicros;
    private bool _quitting;
    private bool _disposed;

    public EngineHost(HostOptions options)
    {
        if (Current != null) throw new InvalidOperationException("Another engine host is still running.");
        Current = this;
        Options = options;
        MainQueue.TakeThread();
        SynchronizationContext.SetSynchronizationContext(_context);
        WriteNumbersAlike();
        Clock.Reset(options.StartTime);
        EngineObject.SeedIds(options.Seed);
        if (options.Seed is { } seed) Rng.Seed(seed);
        else Rng.Unseed();
        LevelRules.Current = options.Level;
        App.Open(options);
        _systems = HostSystems.Create(options);
    }

    public static EngineHost? Current { get; private set; }

    public HostOptions Options { get; }

    /// <summary>True while <see cref="Run"/> loops. Only then does a long time between two frames mean that the game hangs.</summary>
    public bool Live { get; private set; }

    /// <summary>How far time has moved from the last physics step towards the next, from 0 to 1.</summary>
    internal float StepShare => _owedMicros / (float)Clock.StepMicros;

    internal void Quit() => _quitting = true;

    internal void Expect(SceneObject master) => Each(system => system.Expect(master));

    internal T System<T>() where T : HostSystem => _systems.OfType<T>().First();

    /// <summary>Runs frames as fast as drawing allows, until the game or the window asks for the end.</summary>
    public void Run()
    {
        Live = true;
        var last = Stopwatch.GetTimestamp();
        while (!_quitting)
        {
            var now = Stopwatch.GetTimestamp();
            OneFrame((long)(Stopwatch.GetElapsedTime(last, now).TotalMicroseconds));
            last = now;
        }
        Live = false;
    }

    /// <summary>Runs one frame.</summary>
    public void Frame(double seconds = 0.02)
    {
        if (Options.WaitForCalls) PendingCalls.Wait();
        OneFrame((long)Math.Round(seconds * 1e6));
    }

    /// <summary>
    /// Runs frames until <paramref name="done"/> is true. Returns false if that takes more than <paramref name="maxSeconds"/>
    /// of simulated time.
    /// </summary>
    public bool RunUntil(Func<bool> done, double maxSeconds = 60)
    {
        for (var frames = (int)(maxSeconds / 0.02); frames > 0; frames--)
        {
            if (done()) return true;
            Frame();
        }
        return done();
    }

    public void Dispose()
    {
        if (_disposed) return;
        _disposed = true;
        CallLists.TellApp(component => component.CallAppQuit());
        App.RaiseQuitting();
        Scenes.Clear();
        Each(static system => system.End());
        CallLists.Clear();
        RoutineRunner.Clear();
        Frames.Clear();
        App.Close();
        DeviceFacts.Reset();
        Display.Reset();
        MainQueue.Clear();
        SynchronizationContext.SetSynchronizationContext(_outerContext);
        (CultureInfo.CurrentCulture, CultureInfo.DefaultThreadCurrentCulture) = _outerCulture;
        LevelRules.Current = new();
        Current = null;
    }

    /// <summary>Numbers and dates become parts of names, files and web requests, which must not depend on the system's language.</summary>
    private static void WriteNumbersAlike()
    {
        var culture = (CultureInfo)CultureInfo.CurrentCulture.Clone();
        (culture.NumberFormat, culture.DateTimeFormat) = (NumberFormatInfo.InvariantInfo, DateTimeFormatInfo.InvariantInfo);
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = culture;
    }

    private void OneFrame(long micros)
    {
        // A test runner may have put a context of its own on the thread; awaits in a frame must come back to this one.
        SynchronizationContext.SetSynchronizationContext(_context);
        Clock.Advance(micros);
        RoutineRunner.BeginFrame();
        Each(static system => system.ReadInput());
        MainQueue.Run();
        CallLists.Started.Pass();
        StepPhysics();
        CallLists.Updates.Pass();
        RoutineRunner.Pass();
        Frames.Pass();
        Each(static system => system.AfterUpdates());
        Each(static system => system.Animate());
        CallLists.LateUpdates.Pass();
        Each(static system => system.MoveAgents());
        Each(static system => system.PlaySounds());
        Destruction.CarryMarked();
        Scenes.ChangeIfRequested();
        StartAll();
        DeviceFacts.WatchMemory();
        Each(static system => system.LayOut());
        Each(static system => system.Draw());
    }

    private void Each(Action<HostSystem> turn)
    {
        foreach (var system in _systems) Guard.Call(turn, system);
    }

    private void StepPhysics()
    {
        _owedMicros += Clock.GameDeltaMicros;
        var due = _owedMicros / Clock.StepMicros;
        var stepTime = Clock.GameMicros - _owedMicros;
        // After a slow frame, steps above the limit are dropped: taking them later would slow down the next frames too.
        _owedMicros = due > MostSteps ? 0 : _owedMicros % Clock.StepMicros;
        for (var i = Math.Min(due, MostSteps); i > 0 && !Physics.Held; i--)
        {
            stepTime += Clock.StepMicros;
            using var _ = Clock.InStep(stepTime);
            CallLists.PhysicsSteps.Pass();
            Each(static system => system.BeforeStep());
            Each(static system => system.Step());
        }
    }

    /// <summary>Starts all new components before the picture is drawn, also those that another component creates in its OnStarted.</summary>
    private static void StartAll()
    {
        for (var passes = 0; !CallLists.Started.Empty && passes < 10; passes++) CallLists.Started.Pass();
    }
}
