/*
 * Checks three monitors of the game's health. FrozenGameTests blocks a whole game in real time and
 * follows the monitor's threads until they end, CrashMonitorTests reads the time from the names of
 * functions on a call stack, and SlowPictureTests feeds frames of a chosen length to the frame
 * rate monitor. Only the last works wholly with simulated time, so it can play many seconds at
 * once.
 */
using System.Diagnostics;
using Framework.Tests;

namespace Noxel.Tests.Game.Services;

/// <summary>The whole game, which makes its frames in real time.</summary>
public sealed class FrozenGameTests
{
    [Fact]
    public void A_frozen_game_is_reported_once_and_the_watching_threads_end_with_the_game()
    {
        // The block ends the game before the test looks whether its threads are gone.
        using (var run = new GameRun())
        {
            (run.Outage.At, run.Outage.Rewritten) = ("/config", text => text.Replace("<config ", "<config anr_timeout='0.4' "));
            run.Live(async () =>
            {
                while (!GameRun.Started) await Engine.Frames.Next();
                await Engine.Frames.Real(1);
                // The start itself may already have logged the word, so only what comes after this
                // count matters.
                var before = Count(run.Log, "ANR");
                // 0.9 seconds is more than twice the limit of 0.4, so a monitor that reported at
                // each limit would be noticed. Two new lines are expected: one for the freeze and
                // one for its end.
                Thread.Sleep(900);
                await Engine.Frames.Real(0.3f);
                Assert.Equal(before + 2, Count(run.Log, "ANR"));
                Assert.Contains("AnrMonitor", Threads());
                Assert.Contains("av_1", Threads());
            });
            Assert.Contains("ANR detected. Application not respond already=0.4", run.Log);
            Assert.Contains("ANR resume. NotRespondTime=0.9", run.Log);
        }
        // The threads may need a moment to end after the game, so they get up to ten seconds.
        var patience = Stopwatch.StartNew();
        while (Threads().Any(name => name is "AnrMonitor" or "av_1") && patience.Elapsed.TotalSeconds < 10) Thread.Sleep(50);
        Assert.DoesNotContain("AnrMonitor", Threads());
        Assert.DoesNotContain("av_1", Threads());
        using var next = new GameRun();
        next.Frames(1);
        Assert.DoesNotContain("ANR", next.Log);
    }

    /// <summary>
    /// A text with n occurrences splits into n + 1 parts.
    /// </summary>
    private static int Count(string text, string word) => text.Split(word).Length - 1;

    private static List<string> Threads()
    {
        var names = new List<string>();
        // Linux keeps a folder here for each thread of the process, with the thread's name in the
        // file comm.
        foreach (var thread in Directory.GetDirectories("/proc/self/task"))
        {
            try
            {
                names.Add(File.ReadAllText(Path.Combine(thread, "comm")).Trim());
            }
            catch (IOException)
            {
                // The thread has just ended.
            }
        }
        return names;
    }
}

public sealed class CrashMonitorTests : HostFixture
{
    [Fact]
    public void The_stack_of_a_thread_spells_the_time()
    {
        Container.RegisterSingleton<SelfInfo>();
        var monitor = Container.Inject(Root.Add<Spelling>());
        // The work is only queued here and runs within Host.Run, which returns after Quit.
        MainQueue.Post(async () =>
        {
            monitor.Initialize();
            while (monitor.Seen == null) await Engine.Frames.Next();
            App.Quit();
        });
        Host.Run();
        var (text, functions) = monitor.Seen!.Value;
        Assert.Matches(@"\A\d\d:\d\d:\d\d\z", text);
        // Each character has its own function, so 12:30 would be F_1, F_2, F_Colon, F_3, F_0.
        Assert.Equal(text.Select(letter => letter == ':' ? "F_Colon" : "F_" + letter), functions);
    }

    private sealed class Spelling : CrashMonitor
    {
        public (string Text, List<string> Functions)? Seen { get; private set; }

        protected override void Rest(string text, int at)
        {
            // Keeps only the first reading. A stack trace begins with the innermost call, so it is
            // reversed to give the characters in reading order.
            Seen ??= (text, [.. new StackTrace().GetFrames().Reverse().Select(frame => frame.GetMethod()!.Name).Where(name => name.StartsWith("F_", StringComparison.Ordinal))]);
            Thread.Sleep(10);
        }
    }
}

public sealed class SlowPictureTests() : LevelFixture("")
{
    [Theory]
    [InlineData(10, 1)]
    [InlineData(12, 0)]
    public void A_low_frame_rate_is_reported_once_in_each_game(int framesPerSecond, int reports)
    {
        Begin();
        StartGame();
        // Nine seconds are too few for a verdict, even at the low rate.
        Play(9, framesPerSecond);
        Assert.Equal(0, Reports());
        Play(20, framesPerSecond);
        Assert.Equal(reports, Reports());
        Assert.DoesNotContain(LogLines.Texts, text => text.Contains(DeviceFacts.Id));

        Get<SessionService>().Dispatch(new SessionFinishedEvent(SessionFinishedEvent.FINISHED, default, default));
        Play(20, framesPerSecond);
        StartGame();
        Play(12, framesPerSecond);
        // The count covers both games. The slow frames between them and the second game together
        // may add only one report.
        Assert.Equal(reports * 2, Reports());
    }

    [Fact]
    public void A_minimised_or_paused_game_is_not_slow()
    {
        Begin();
        StartGame();
        Clock.TimeScale = 0;
        Hands.Window.Minimised = true;
        Play(2, 50);
        // One frame a second would be far too slow in a visible game that is not paused.
        Play(30, 1);
        Hands.Window.Minimised = false;
        Play(30, 50);
        Assert.Equal(0, Reports());
    }

    private static void StartGame() => Get<SessionService>().Dispatch(new SessionStartEvent(SessionStartEvent.STARTED, false));

    private static void Begin()
    {
        var configuration = new Configuration();
        configuration.LoadXml(XmlUtils.Parse("<config/>"));
        Config.Init(configuration);
        // The empty configuration leaves the monitor with its default limits.
        Get<LowFpsMonitor>().Configure();
    }

    private void Play(int seconds, int framesPerSecond)
    {
        // Each frame is told how long it lasted, so 20 seconds at 10 frames are 200 frames of 0.1
        // seconds and pass without real waiting.
        for (var i = 0; i < seconds * framesPerSecond; i++) Host.Frame(1.0 / framesPerSecond);
    }

    private int Reports() => LogLines.Texts.Count(text => text.Contains("Average FPS lower"));
}
