/*
 * Tests the main menu from the outside: a game is started for each test, its buttons are clicked
 * by name, and the outcome is read from labels, services or the links it tries to open. The
 * constructor waits for the menu panel and the house, and Dispose ends the game. Clicks go through
 * the helper at the end, which lets a few frames pass. After a click that opens a dialog, the
 * tests wait until the dialog is ready and the input lock is gone before they click inside it.
 */
using Engine;
using Noxel.Core.Audio.Service;
using Noxel.Menu.UI;
using Noxel.Settings.Service;
using Noxel.Settings.UI;
using Noxel.Tests.Shell;
using Noxel.User.UI;
using ZelkCommons.Extension;
using ZelkUI.Dialog.Service;
using ZelkUI.Element.Text;

namespace Noxel.Tests.Metagame;

public sealed class MenuTests : IDisposable
{
    private readonly GameRun _run = new();

    public MenuTests()
    {
        _run.WaitForStart();
        // Later lines use the panel and the house without checking for null, so the constructor
        // does not return before both exist.
        Assert.True(_run.Until(() => Scenes.FindFirst<MainMenuPanel>() != null && Scenes.FindFirst<MenuHouse>() != null), _run.Log);
        // Gives the menu time to settle before the first click.
        _run.Frames(100);
    }

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_start_ends_in_the_menu_over_the_house()
    {
        // Time must run at normal speed again when the start is over.
        Assert.Equal(1, Clock.TimeScale);
        Assert.Null(Scenes.Find("pfPreloader(Clone)"));
        Assert.Equal("Eye", Camera.Current?.Name);
        // Counts the sources that play the theme: none is a failure, and so are two.
        Assert.Single(AppContext.Resolve<AudioService>().Object.AllInChildren<SoundSource>(), source => source is { Playing: true, Clip.Name: "sndMainTheme" });
        Assert.DoesNotContain("ERROR", _run.Log);
        Assert.DoesNotContain("WARN", _run.Log);
    }

    [Fact]
    public void Somebody_uses_the_dark()
    {
        var house = Scenes.FindFirst<MenuHouse>()!;
        // Waits for the monster to be active first, since it may be inactive when the menu opens
        // and the second wait would then pass at once.
        Assert.True(_run.Until(() => house.Monster.Active));
        Assert.True(_run.Until(() => !house.Monster.Active));
    }

    [Fact]
    public void Settings_count_at_once()
    {
        Click("SettingButton");
        var dialogs = AppContext.Resolve<DialogManager>();
        // Both conditions have to hold in the same check. A dialog can be ready while the lock
        // still lies over it, and a click would then not reach its buttons.
        Assert.True(_run.Until(() => dialogs.IsDialogReady(typeof(PlayerSettingsMenuDialog)) && Scenes.Find("InputLockFog") is null));
        var dialog = dialogs.GetDialog<PlayerSettingsMenuDialog>()!;
        var settings = AppContext.Resolve<TechSettingsService>();
        Click("pfToggleButtonMusic");
        // Expects music to be on at first, as one click has to switch it off.
        Assert.False(settings.CurrentTechSettings.MusicEnabled);
        Click("pfToggleButtonSound");
        // The second click undoes the first, so the setting must end as on.
        Click("pfToggleButtonSound");
        Assert.True(settings.CurrentTechSettings.SoundEnabled);
        // Setting the value in code stands for dragging the slider; the service must hold it
        // without a button to confirm.
        dialog.Object.InChildren<Slider>()!.Value = 8;
        Assert.Equal(8, settings.CurrentTechSettings.CameraSensitivity);
        // Picks the second entry of the language list. The button below must change its text while
        // the dialog stays open.
        dialog.Object.InChildren<Dropdown>()!.Value = 1;
        Assert.Equal("Закрыть", dialog.Object.RequireChildRecursive("BackButton").InChildren<UILabel>()!.StyledText);
        Click("BackButton");
        Assert.True(_run.Until(() => !dialogs.HasAnyDialog()));
    }

    [Fact]
    public void Players_choose_their_name_and_are_offered_no_account_that_cannot_be_had()
    {
        var dialogs = AppContext.Resolve<DialogManager>();
        // A hidden part is found through the second argument, so this tells hidden from missing: a
        // missing button would throw.
        Assert.False(Scenes.FindFirst<MainMenuPanel>()!.Object.RequireChildRecursive("SaveProgressButton", true).Active);
        Click("SettingButton");
        Assert.True(_run.Until(() => dialogs.IsDialogReady(typeof(PlayerSettingsMenuDialog)) && Scenes.Find("InputLockFog") is null));
        var settings = dialogs.GetDialog<PlayerSettingsMenuDialog>()!.Object;
        Assert.False(settings.RequireChildRecursive("Account", true).Active);
        Click("Profile");
        Click("RenameButton");
        Assert.True(_run.Until(() => dialogs.IsDialogReady(typeof(AccountNameDialog)) && Scenes.Find("InputLockFog") is null));
        // Sets the text directly instead of typing it. The 50 frames let the dialog take notice
        // before the name is confirmed.
        Scenes.FindFirst<InputField>()!.Text = "Mira";
        _run.Frames(50);
        Click("SafeButton");
        Assert.True(_run.Until(() => !dialogs.HasDialog<AccountNameDialog>()));
        // The settings dialog was open all the while, so its label has to follow the new name by
        // itself.
        Assert.Equal("Mira", settings.RequireChildRecursive("Name").Get<UILabel>()!.StyledText);
    }

    [Fact]
    public void Help_and_terms_open_in_the_browser()
    {
        // The opener is shared by the whole process. It is kept here and restored in the finally
        // block, whatever happens between.
        var (opener, pages) = (App.LinkOpener, new List<string>());
        App.LinkOpener = link =>
        {
            // Only the path is compared, so the server's address does not matter.
            pages.Add(new Uri(link).AbsolutePath);
            return true;
        };
        try
        {
            var dialogs = AppContext.Resolve<DialogManager>();
            Click("SettingButton");
            Assert.True(_run.Until(() => dialogs.IsDialogReady(typeof(PlayerSettingsMenuDialog)) && Scenes.Find("InputLockFog") is null));
            Click("Community");
            Click("pfTechSupportButton");
            Click("pfAgreementButton");
            Assert.True(_run.Until(() => dialogs.IsDialogReady(typeof(AgreementDialog)) && Scenes.Find("InputLockFog") is null));
            _run.Frames(50);
            Click("AgreementButton");
            Click("PoliticsButton");
            // One click gives one page, in the order of the clicks; a link opened twice would fail
            // here.
            Assert.Equal(["/page/support", "/page/agreement", "/page/privacy"], pages);
            // Searches below this dialog, as the settings dialog is still open behind it.
            _run.Hands.Click(dialogs.GetDialog<AgreementDialog>()!.Object.RequireChildRecursive("ExitButton"));
            Assert.True(_run.Until(() => !dialogs.HasDialog<AgreementDialog>()));
        }
        finally
        {
            App.LinkOpener = opener;
        }
    }

    /// <summary>
    /// Clicks the object of this name anywhere in the scene and lets three frames pass, so that the
    /// click is handled before the next line looks at the result.
    /// </summary>
    private void Click(string name)
    {
        _run.Hands.Click(Scenes.Find(name)!);
        _run.Frames(3);
    }
}
