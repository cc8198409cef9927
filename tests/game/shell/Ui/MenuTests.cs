/*
 * Checks the main menu and its settings dialog. Each test enters through Menu, which asks the
 * navigation for the menu screen and runs the host until the panel exists. Clicks on the controls
 * must then change the services at once, without a button to save.
 */
using Engine;
using Noxel.Core.Audio.Service;
using Noxel.Menu.UI;
using Noxel.Navigation;
using Noxel.Settings.Service;
using Noxel.Settings.UI;
using ZelkCommons.L10n.Model;

namespace Noxel.Tests.Shell.Ui;

public class MenuTests : UiFixture
{
    private MainMenuPanel Menu()
    {
        Get<NavigationService>().LoadMenuScreen(false, false).Done();
        Assert.True(Host.RunUntil(() => Scenes.FindFirst<MainMenuPanel>() != null, 5));
        Frames(2);
        return Scenes.FindFirst<MainMenuPanel>()!;
    }

    [Fact]
    public void The_menu_sets_a_paused_game_going_and_plays_its_theme()
    {
        // A game left from its pause menu stops the clock, and the menu has to set it going again.
        Clock.TimeScale = 0;
        Menu();
        Assert.Equal(1, Clock.TimeScale);
        Seconds(4);
        // Single fails on a second source as well, so the theme may not play twice over itself.
        Assert.Single(Get<AudioService>().Object.AllInChildren<SoundSource>(), source => source is { Playing: true, Clip.Name: "sndMainTheme" });
    }

    [Fact]
    public void Settings_count_at_once()
    {
        // The list is fixed so that index 1 of the dropdown further down means Russian, whatever
        // the configuration holds.
        Config.Languages.Clear();
        Config.Languages.AddRange([Lang.EN, Lang.RU]);
        var menu = Menu();
        Click(menu, "SettingButton");
        var dialog = Opened<PlayerSettingsMenuDialog>();
        var settings = Get<TechSettingsService>();
        Click(dialog, "pfToggleButtonMusic");
        Assert.False(settings.CurrentTechSettings.MusicEnabled);
        // Two clicks lead back to the first state, so sound must be on again.
        Click(dialog, "pfToggleButtonSound");
        Click(dialog, "pfToggleButtonSound");
        Assert.True(settings.CurrentTechSettings.SoundEnabled);
        dialog.Object.InChildren<Slider>()!.Value = 8;
        Assert.Equal(8, settings.CurrentTechSettings.CameraSensitivity);
        dialog.Object.InChildren<Dropdown>()!.Value = 1;
        Assert.Equal("Закрыть", Text(dialog, "Label"));
        Click(dialog, "BackButton");
        AllClosed();
    }
}
