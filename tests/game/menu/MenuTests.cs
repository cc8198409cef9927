/*
 * Drives the main menu by clicks and keys, in a game that is started anew for each test and
 * disposed after it. The constructor returns once the menu and the house behind it exist and some
 * frames have passed, so the tests can click at once. They open a dialog, wait for it, act on its
 * named parts and then compare the labels or the settings service. The tests for locked levels and
 * links also change data of the game itself, before the step that reads it.
 */
namespace Noxel.Tests.Game.Menu;

public sealed class MenuTests : IDisposable
{
    private readonly GameRun _run = new();

    public MenuTests()
    {
        _run.WaitForStart();
        // Both are needed, as the tests use the panel and the house. If they do not appear in
        // time, the log becomes the failure message.
        Assert.True(_run.Until(() => Scenes.FindFirst<MainMenuPanel>() != null && Scenes.FindFirst<MenuHouse>() != null), _run.Log);
        _run.Frames(100);
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_start_ends_in_the_menu_over_the_house()
    {
        Assert.Equal(1, Clock.TimeScale);
        Assert.Null(Scenes.Find("pfPreloader(Clone)"));
        Assert.Equal("Eye", Camera.Current?.Name);
        // Fails without the theme and also when two sources play it at once.
        Assert.Single(AppContext.Resolve<AudioService>().Object.AllInChildren<SoundSource>(), source => source is { Playing: true, Clip.Name: "sndMainTheme" });
        // The log is read after the start has ended, so a warning from any part of the start fails
        // the test.
        Assert.DoesNotContain("ERROR", _run.Log);
        Assert.DoesNotContain("WARN", _run.Log);
    }

    [Fact]
    public void The_monster_comes_and_goes_behind_the_menu()
    {
        var house = Scenes.FindFirst<MenuHouse>()!;
        // The order matters: a monster that has not come yet would satisfy the second wait at
        // once.
        Assert.True(_run.Until(() => house.Monster.Active));
        Assert.True(_run.Until(() => !house.Monster.Active));
    }

    [Fact]
    public void Settings_take_effect_at_once()
    {
        _run.Click("SettingButton");
        var dialogs = AppContext.Resolve<DialogManager>();
        _run.WaitForDialog<PlayerSettingsMenuDialog>();
        var dialog = dialogs.GetDialog<PlayerSettingsMenuDialog>()!;
        var settings = AppContext.Resolve<TechSettingsService>();
        _run.Click("pfToggleButtonMusic");
        // One click must turn the music off, so the test counts on a new player having it on.
        Assert.False(settings.CurrentTechSettings.MusicEnabled);
        _run.Click("pfToggleButtonAutosave");
        Assert.False(settings.CurrentTechSettings.AutosaveEnabled);
        // Two clicks must lead back to the first state, which shows that the button also switches
        // on.
        _run.Click("pfToggleButtonSound");
        _run.Click("pfToggleButtonSound");
        Assert.True(settings.CurrentTechSettings.SoundEnabled);
        var speed = dialog.Object.InChildren<Slider>()!;
        // The slider has to start from the stored value before the test moves it to 8.
        Assert.Equal(settings.CurrentTechSettings.CameraSensitivity, speed.Value);
        speed.Value = 8;
        Assert.Equal(8, settings.CurrentTechSettings.CameraSensitivity);
        dialog.Object.InChildren<Dropdown>()!.Value = 1;
        // The second language must reach a dialog that is already open, without closing it.
        Assert.Equal("Закрыть", dialog.Object.RequireChildRecursive("BackButton").InChildren<UILabel>()!.StyledText);
        _run.Click("BackButton");
        Assert.True(_run.Until(() => !dialogs.HasAnyDialog()));
    }

    [Fact]
    public void The_keys_can_be_looked_up()
    {
        _run.Click("SettingButton");
        _run.WaitForDialog<PlayerSettingsMenuDialog>();
        // The panel must not exist before the click, or finding it later would prove nothing.
        Assert.Null(Scenes.Find(KeysPanel.PANEL_NAME));
        _run.Click("Keys");
        var lines = Scenes.Find(KeysPanel.PANEL_NAME)!.Children.Select(line => line.RequireChildRecursive("Name").Get<UILabel>()!.StyledText);
        // Compares the order of the lines as well as their texts.
        Assert.Equal(["W A S D", "Mouse", "Shift", "E", "L / F", "Q", "R", "1 2 3", "Tab", "4", "Esc", "Alt Enter"], lines);
    }

    [Fact]
    public void Players_can_choose_a_name_and_see_no_accounts_where_none_can_be_linked()
    {
        var dialogs = AppContext.Resolve<DialogManager>();
        // The second argument finds the button although it is hidden. Without it, the check for
        // hidden parts could not be made.
        Assert.False(Scenes.FindFirst<MainMenuPanel>()!.Object.RequireChildRecursive("SaveProgressButton", true).Active);
        _run.Click("SettingButton");
        _run.WaitForDialog<PlayerSettingsMenuDialog>();
        var settings = dialogs.GetDialog<PlayerSettingsMenuDialog>()!.Object;
        Assert.False(settings.RequireChildRecursive("Account", true).Active);
        _run.Click("Profile");
        _run.Click("RenameButton");
        _run.WaitForDialog<AccountNameDialog>();
        // A name that is refused can be corrected at once.
        _run.Hands.Type("Mira!");
        // The first Enter offers "Mira!", which is refused and leaves the dialog open. Backspace
        // takes away the "!" and the second Enter offers "Mira".
        foreach (var key in new[] { Key.Enter, Key.Backspace, Key.Enter })
        {
            // A frame on both sides of the press keeps the three keys apart for the game.
            _run.Frames(1);
            _run.Hands.Press(key);
            _run.Frames(1);
            _run.Hands.Release(key);
        }
        Assert.True(_run.Until(() => !dialogs.HasDialog<AccountNameDialog>()));
        Assert.Equal("Mira", settings.RequireChildRecursive("Name").Get<UILabel>()!.StyledText);
    }

    [Fact]
    public void A_locked_level_shows_all_reasons()
    {
        var conditions = AppContext.Resolve<GameDescriptor>().RequireLevelDescriptor(LevelDifficulty.NIGHTMARE).Conditions;
        // The first condition is put in twice, so its reason must appear twice, joined by a space.
        // This has to happen before the dialog is shown, which reads the list.
        conditions.Add(conditions[0]);
        AppContext.Resolve<DialogManager>().Show<StartGameDialog>();
        _run.WaitForDialog<StartGameDialog>();
        _run.Click("NIGHTMARE");
        // The level can be chosen in order to read why it is locked, but not started.
        Assert.False(AppContext.Resolve<DialogManager>().GetDialog<StartGameDialog>()!.Object.RequireChildRecursive("StartButtonOptions").Get<Button>()!.Interactable);
        const string Reason = "Escape on Extreme to unlock Nightmare.";
        Assert.Equal($"{Reason} {Reason}", Scenes.Find("LockDescription")!.Get<UILabel>()!.StyledText);
    }

    [Fact]
    public void Help_and_terms_open_in_the_browser()
    {
        // The opener is static and outlives this game, so the finally block puts it back for other
        // tests even after a failure.
        var (opener, pages) = (App.LinkOpener, new List<string>());
        App.LinkOpener = link =>
        {
            // Keeps the path alone, so the test does not depend on the host the links lead to.
            pages.Add(new Uri(link).AbsolutePath);
            return true;
        };
        try
        {
            var dialogs = AppContext.Resolve<DialogManager>();
            _run.Click("SettingButton");
            _run.WaitForDialog<PlayerSettingsMenuDialog>();
            _run.Click("Community");
            _run.Click("pfTechSupportButton");
            _run.Click("pfAgreementButton");
            _run.WaitForDialog<AgreementDialog>();
            _run.Click("AgreementButton");
            _run.Click("PoliticsButton");
            Assert.Equal(["/page/support", "/page/agreement", "/page/privacy"], pages);
            // Looked up inside this dialog, because the settings dialog is still open below it and
            // may have a button of the same name.
            _run.Hands.Click(dialogs.GetDialog<AgreementDialog>()!.Object.RequireChildRecursive("ExitButton"));
            Assert.True(_run.Until(() => !dialogs.HasDialog<AgreementDialog>()));
            // Without a browser the player is told the address.
            App.LinkOpener = _ => false;
            _run.Click("pfTechSupportButton");
            _run.WaitForDialog<AlertDialog>();
        }
        finally
        {
            App.LinkOpener = opener;
        }
    }
}
