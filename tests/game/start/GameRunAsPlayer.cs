using System.Diagnostics;

namespace Noxel.Tests.Game.Start;

/// <summary>Lets a test wait and click as a player does.</summary>
public static class GameRunAsPlayer
{
    /// <summary>Has a limit in minutes, not frames: loading happens on other threads, and takes more frames on a busy machine.</summary>
    public static void WaitFor(this GameRun run, Func<bool> done)
    {
        var time = Stopwatch.StartNew();
        while (!run.Until(done)) Assert.True(time.Elapsed.TotalMinutes < 2, run.Log);
    }

    public static void WaitForMenu(this GameRun run)
    {
        run.WaitForStart();
        run.WaitFor(() => Scenes.FindFirst<MainMenuPanel>() != null);
        run.Frames(100);
    }

    /// <summary>Waits until the dialog takes clicks.</summary>
    public static void WaitForDialog<T>(this GameRun run) where T : SceneComponent
    {
        run.WaitFor(() => AppContext.Resolve<DialogManager>().IsDialogReady(typeof(T)) && Scenes.Find("InputLockFog") is null);
        // The dialog's buttons may still be moving to their places.
        run.Frames(50);
    }

    public static T WaitFor<T>(this GameRun run, IPromise<T> promise)
    {
        var (answer, failure, done) = (default(T), default(Exception), false);
        promise.Done(value => (answer, done) = (value, true), error => (failure, done) = (error, true));
        run.WaitFor(() => done);
        return failure == null ? answer! : throw failure;
    }

    public static void WaitFor(this GameRun run, IPromise promise) => run.WaitFor(promise.Then(() => true));

    public static void Click(this GameRun run, string name) => run.Click(Scenes.Find(name)!);

    public static void Click(this GameRun run, SceneObject control)
    {
        run.Hands.Click(control);
        run.Frames(3);
    }

    public static void EarnButtons(this GameRun run, int count)
    {
        run.WaitFor(AppContext.Resolve<ApiClient>().Request<bool>(ApiRequest.Create("buttons/add").AddParam("buttonCount", count).Build()));
        run.WaitFor(AppContext.Resolve<SelfInfoService>().Update());
    }
}
