/*
 * Starts the game against a test server and checks what the player meets when a start works, fails
 * or is repeated. Each test owns one GameRun and disposes it at the end. To break a start, a test
 * sets run.Outage before the call concerned, waits for the message, and answers it to start anew
 * with the outage kept or cleared. OpenAgain makes a second start within the same run, so it finds
 * what the first one stored. Services are resolved from AppContext only after WaitForStart.
 */
namespace Noxel.Tests.Game.Start;

public sealed class StartTests
{
    [Fact]
    public void The_first_start_makes_an_account_and_the_second_uses_it()
    {
        using var run = new GameRun();
        run.WaitForStart();
        // The id is kept in a local, because the second start is compared with it after OpenAgain.
        var first = AppContext.Resolve<SelfInfo>().User!.Id;
        // Each of these steps logs its own duration. The pattern takes any whole number, so a slow
        // machine doesn't fail the test.
        foreach (var step in new[] { "IoCFilter", "AuthAppFilter", "FinishInitFilter" }) Assert.Matches($@"{step} took \d+ ms", run.Log);
        run.OpenAgain();
        run.WaitForStart();
        Assert.Equal(first, AppContext.Resolve<SelfInfo>().User!.Id);
        Assert.Equal(1, AppContext.Resolve<MonitoringRepository>().Require().RunId);
        Assert.DoesNotContain("ERROR", run.Log);
        foreach (var secret in new[] { run.Server.Secrets.DeviceSecret, run.Server.Secrets.SignKey, DeviceFacts.Id })
            Assert.DoesNotContain(secret, run.Log);
    }

    [Fact]
    public void A_server_may_want_its_calls_signed()
    {
        using var run = new GameRun(options => options with { Protect = true });
        run.WaitForStart();
        // Reaching the start isn't enough: this shows that the game itself has protection switched
        // on, as the option asks.
        Assert.True(Config.ApiProtection);
    }

    [Fact]
    public void The_language_of_the_device_counts_until_the_player_chooses_another()
    {
        using var run = new GameRun();
        run.WaitForStart();
        var settings = AppContext.Resolve<TechSettingsService>();
        Assert.Equal(Lang.EN, settings.CurrentTechSettings.UserLang);
        // The choice must outlive the running game, so it is read back only after OpenAgain, and
        // from the service that serves the texts.
        settings.SetLanguage(Lang.RU);
        run.OpenAgain();
        run.WaitForStart();
        Assert.Equal(Lang.RU, AppContext.Resolve<L10nService>().Lang);
    }

    [Fact]
    public void A_minimised_game_asks_for_its_configuration_again()
    {
        using var run = new GameRun();
        (run.Outage.At, run.Outage.Silent) = ("/config", true);
        // The first configuration call has to be under way before the game is minimised. It then
        // hangs in the outage, which is silent.
        Assert.True(run.Until(() => run.Outage.Calls.Count == 1));
        run.Minimised = true;
        run.Frames(100 * 50);
        // Outage looks at At when a call comes in, so clearing it doesn't free the call that
        // already hangs. Only a new call can get through.
        run.Outage.At = null;
        // Still one call after 5000 frames: the minimised game hasn't asked again. The start below
        // can then only succeed through a call made after it is restored.
        Assert.Single(run.Outage.Calls);
        run.Minimised = false;
        run.WaitForStart();
    }

    [Theory]
    [InlineData("/config", "'ConfigLoadFilter' 'OnError'", "The game could not get its settings from the server")]
    [InlineData("/time/time", "'AppSettingsFilter' 'Run'")]
    [InlineData("/auth", "'AuthAppFilter' 'Run'")]
    [InlineData("/descriptor/load", "'DescriptorFilter' 'Run'")]
    [InlineData("/user/me", "'AppFilterChain' 'OnUpdate'")]
    public void When_the_server_is_gone_the_player_can_try_again(string at, string caller, string message = "The game server does not answer")
    {
        using var run = new GameRun();
        run.Outage.At = at;
        Assert.Contains(message, run.WaitForMessage());
        // The calls fail at once here, so the message has to come within 12 seconds on the game's
        // clock.
        Assert.InRange(Clock.RealTime, 0, 12);
        Assert.Contains(run.Outage.Calls, call => call.Contains(at));
        Assert.Null(Scenes.FindFirst<PreloaderOverlay>());
        run.Answer();
        // The log names the step that asked for the restart, which shows that the start failed at
        // the intended call and not at an earlier one.
        Assert.Contains("Restart App. Caller " + caller, run.Log);
        // The outage is still on, so the first retry must end in a message too. Only the second
        // retry finds the server back.
        run.WaitForMessage();
        run.Outage.At = null;
        run.Answer();
        run.WaitForStart();
        Assert.Null(GameRun.Message);
    }

    [Fact]
    public void If_the_server_never_answers_the_player_is_told_and_can_try_again()
    {
        using var run = new GameRun();
        (run.Outage.At, run.Outage.Silent) = ("/user/me", true);
        // A silent server gives two signs in turn: first this text on the loading screen, between
        // 5 and 15 seconds on the clock, and later the message that offers another try.
        Assert.True(run.Until(() => Scenes.Find("Step")?.Get<UILabel>()?.StyledText == "The game server has not answered yet. Still waiting…"));
        Assert.InRange(Clock.RealTime, 5, 15);
        run.WaitForMessage();
        run.Outage.At = null;
        run.Answer();
        run.WaitForStart();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_player_with_an_old_version_is_sent_to_the_store_and_can_try_again(bool byConfiguration)
    {
        // With true, the replaced configuration already demands the update. With false, the
        // configuration comes through unchanged and only the server's minimum version, 99.0, can
        // turn the game away.
        using var run = new GameRun(options => options with { MinVersion = new Version(99, 0) });
        if (byConfiguration)
            (run.Outage.At, run.Outage.Answer) = ("/config", $"<config needUpdate=\"true\" windowsAppId=\"{run.Server.Address}/page/store\"/>");
        var opened = new List<string>();
        // Collects the links in place of opening them. Returning true tells the game that the link
        // was opened.
        App.LinkOpener = link =>
        {
            opened.Add(link);
            return true;
        };
        Assert.Contains("too old", run.WaitForMessage());
        // The first answer leads to the store and the second message offers the new try, so the
        // restart is checked only after that.
        run.Answer();
        Assert.Equal([run.Server.Address + "/page/store"], opened);
        Assert.Equal("The game can't start\nThis version of the game is too old. Please get the new one.\nTry again", run.WaitForMessage());
        Assert.Contains("too old", StartsAnewAndIsTold(run));
        Assert.False(GameRun.Started);
    }

    [Fact]
    public void The_plain_message_of_a_failed_start_is_in_the_players_language()
    {
        using var run = new GameRun();
        run.WaitForStart();
        // The outage is set only after a good first start, since the language must be stored
        // before a start fails.
        AppContext.Resolve<TechSettingsService>().SetLanguage(Lang.RU);
        (run.Outage.At, run.Outage.Answer) = ("/config", "<config needUpdate=\"true\"/>");
        run.OpenAgain();
        run.WaitForMessage();
        // Answers the first message, as the plain one with the button for another try comes after
        // it.
        run.Answer();
        Assert.Equal("Игра не запускается\nЭта версия игры устарела. Пожалуйста, установите новую.\nЕщё раз", run.WaitForMessage());
    }

    [Theory]
    [InlineData("Configs/LocalConfig.xml", null)]
    [InlineData("Configs/LocalConfig.xml", "<config")]
    [InlineData("Configs/LocalConfig.xml", "<config/>")]
    [InlineData("Configs/DeviceLangConfig.xml", null)]
    [InlineData("Configs/DeviceLangConfig.xml", "<other/>")]
    [InlineData("Configs/BadWordConfig.xml", null, "Something went wrong")]
    [InlineData("Configs/BadWordConfig.xml", "<config/>", "Something went wrong")]
    [InlineData("Embeded/Translations/langUiEn.xml", null)]
    [InlineData("Embeded/Translations/langToolAdvicesRu.xml", "text")]
    public void A_broken_file_shows_a_message_from_which_the_game_can_be_restarted(string file, string? text, string message = "The game can't start")
    {
        // The text stands in for the file's content, and null is a case of its own. Rows without a
        // third value expect the default message, while the two for BadWordConfig.xml expect
        // another.
        using var run = new GameRun(broken: (file, text));
        Assert.Contains(message, run.WaitForMessage());
        Assert.Null(Scenes.Find("SupportButton"));
        StartsAnewAndIsTold(run);
    }

    [Fact]
    public void The_game_starts_even_if_its_stored_records_are_damaged()
    {
        using var run = new GameRun();
        run.WaitForStart();
        // The text is cut off and can't be parsed as JSON. It is written after a complete start,
        // so that the next start is the one that reads it.
        foreach (var key in new[] { "GameSettings", "monitoringInfo", "install", "rate", "accountAdvice" }) KeyStore.Set(key, "{ half");
        foreach (var key in new[] { "login", "accountTypes" }) SecretStore.Set(key, "{ half");
        run.OpenAgain();
        run.WaitForStart();
    }

    [Fact]
    public void A_menu_that_cannot_be_built_shows_a_message_from_which_the_game_can_be_restarted()
    {
        using var run = new GameRun(broken: ("Embeded/UI/Panel/pfMainScreenPanel.template.xml", null));
        run.WaitForMessage();
        Assert.Null(Scenes.FindFirst<PreloaderOverlay>());
        StartsAnewAndIsTold(run);
    }

    [Fact]
    public void A_restart_switches_the_sound_on_again_after_a_muted_level()
    {
        using var run = new GameRun();
        run.WaitForStart();
        AppContext.Resolve<AudioService>().Mute();
        // Restarts inside the running game, without OpenAgain. The volume is a static value, so
        // the mute could otherwise last into the new start.
        GameApplication.Instance.Restart();
        run.WaitForStart();
        Assert.Equal(1, Mixer.MasterVolume);
    }

    /// <summary>Clicks the button that restarts the game. The new start fails like the first one; returns its message.</summary>
    private static string StartsAnewAndIsTold(GameRun run)
    {
        // A restart puts another object into GameApplication.Instance. Comparing the two shows
        // that the returned message belongs to the new start and isn't the old one still on the
        // screen.
        var first = GameApplication.Instance;
        run.Answer();
        var message = run.WaitForMessage();
        Assert.NotSame(first, GameApplication.Instance);
        return message;
    }
}
