/*
 * Tests the layers that OverlayManager puts over the game: input lock, throbber and preloader.
 * Locks are held under the name of their caller, and the input is free again once the last name is
 * released. Several tests act during an opening or closing animation, so their short waits are
 * part of the case. The results are read from the scene by object name, from the log and from the
 * camera's Covered flag.
 */
namespace Noxel.Tests.Shell.Ui;

public class OverlayTests : UiFixture
{
    private static OverlayManager Overlays => Get<OverlayManager>();

    [Fact]
    public void The_input_stays_locked_until_the_last_lock_is_gone()
    {
        Overlays.LockScreen("First", "a");
        Frames(5);
        Assert.NotNull(Scenes.Find("pfInputLock"));
        Overlays.LockScreen("#pnlLock_lblWaiting", "b");
        Seconds(0.9f);
        // The input is blocked early on, but the panel with the message comes later: not yet after
        // 0.9 seconds, but present after 1.4.
        Assert.Null(Scenes.Find("LockPanel"));
        Seconds(0.5f);
        Assert.Equal("One moment…", Scenes.Find("LockPanel")!.RequireChildRecursive("Description").Get<UILabel>()!.StyledText);
        Overlays.UnlockScreen("a");
        Seconds(1);
        Assert.NotNull(Scenes.Find("pfInputLock"));
        Overlays.UnlockScreen("b");
        Seconds(1);
        Assert.Null(Scenes.Find("pfInputLock"));
        // Releasing a name that holds no lock only writes a line to the log.
        Overlays.UnlockScreen("c");
        Assert.Contains(LogLines.Texts, line => line.Contains("Screen not locked, but try unlock from c"));
    }

    [Fact]
    public void A_short_lock_during_the_closing_animation_does_not_hide_the_next_message()
    {
        Frames(5);
        for (var i = 0; i < 3; i++)
        {
            Overlays.LockScreen("Wait", "a");
            // The first lock lasts three seconds, the second is released at once while the panel
            // closes, and the third stays. The panel must not be left in "Hide" by the second.
            Seconds(i == 1 ? 0 : 3);
            if (i == 2) break;
            Overlays.UnlockScreen("a");
            Frames(2);
        }
        Assert.False(Scenes.Find("LockPanel")!.Get<Animator>()!.Current.Is("Hide"));
    }

    [Fact]
    public void A_lock_that_nobody_releases_is_reported_once_also_in_a_paused_game()
    {
        Clock.TimeScale = 0;
        Frames(5);
        Overlays.LockScreen("Wait", "forgetful");
        Seconds(20);
        Assert.Single(LogLines.Texts, line => line.Contains("Screen locked too long with message 'Wait', last caller 'forgetful'"));
        Overlays.UnlockScreen("forgetful");
        Seconds(1);
        Assert.Null(Scenes.Find("pfInputLock"));
    }

    [Fact]
    public void A_throbber_that_is_shown_again_while_it_closes_comes_back()
    {
        // Reading the property resolves the manager, which gets a few frames before the throbber
        // is requested.
        _ = Overlays;
        Frames(5);
        Overlays.ShowThrobber("One");
        Seconds(1);
        Overlays.HideThrobber();
        Frames(2);
        Overlays.ShowThrobber("Two");
        Assert.True(Overlays.IsThrobberShown());
        Seconds(1);
        Assert.Equal("Two", Scenes.Find("ThrobberPanel")!.RequireChildRecursive("Description").Get<UILabel>()!.StyledText);
        Overlays.HideThrobber();
        Seconds(1);
        Assert.Null(Scenes.Find("ThrobberPanel"));
    }

    [Fact]
    public void The_estimated_progress_of_a_load_grows_ever_more_slowly()
    {
        var checker = AppContext.Inject(new SceneObject("checker").Add<DescriptorLoadChecker>());
        Seconds(5);
        var begin = Clock.RealTime;
        // Five seconds after its creation the progress is still 0, and 33 follows 3.5 seconds
        // after this read: the estimate starts when it is first asked for.
        Assert.Equal(0, checker.CurrentProgress);
        // Over equal spans of seven seconds the gain shrinks: 66, 22, 8, 3 and 1.
        foreach (var (seconds, progress) in new[] { (3.5f, 33), (7, 66), (10.5f, 77), (14, 88), (21, 96), (28, 99), (35, 100) })
        {
            // Waiting is measured from begin, so small overshoots of single waits do not add up.
            Seconds(begin + seconds - Clock.RealTime);
            Assert.Equal(progress, checker.CurrentProgress);
        }
    }

    [Fact]
    public void The_preloader_tells_what_it_waits_for_and_goes_when_the_bar_is_full()
    {
        Overlays.ShowStartPreloader();
        var preloader = Overlays.PreloaderOverlay;
        var bar = preloader.Object.InChildren<Slider>()!;
        Seconds(1);
        Assert.Equal("Lighting the candles…", Text(preloader, "Step"));
        Assert.True(Camera.Covered);
        Seconds(60);
        // The bar stops at 95 however long it waits, as the sign-in is not yet complete.
        Assert.Equal(95, bar.Value);
        Assert.Equal("Knocking at the door…", Text(preloader, "Step"));
        Get<PreloaderProgressService>().CompleteAuth();
        Frames(2);
        Assert.Equal("Remembering who you are…", Text(preloader, "Step"));
        // With false the overlay is only switched off and can be shown again below; with true it
        // is destroyed.
        Overlays.HideLoadingOverlay(false);
        Seconds(1);
        Assert.False(preloader.Object.Active);
        Assert.False(Camera.Covered);

        Overlays.ShowLocationPreloader();
        Seconds(1);
        Assert.True(preloader.Object.Active);
        Assert.Equal("The house is waking up…", Text(preloader, "Step"));
        // The bar has started afresh and does not go on from the earlier load.
        Assert.InRange(bar.Value, 5, 11);
        Overlays.HidePreloader();
        // Hiding must also remove the checkers, or they would pile up with each new preloader.
        Assert.Empty(preloader.Object.GetAll<BaseLoadChecker>());
        Overlays.ShowLocationPreloader();
        Overlays.HideLoadingOverlay(true);
        Seconds(2);
        Assert.False(preloader.Alive);
        Assert.False(Camera.Covered);
    }
}
