/*
 * Tests how TechSettingsService reads, completes and stores the record "GameSettings" in KeyStore.
 * A test that needs an existing record writes its JSON before it first reads the settings, since
 * that read loads the record or stores the defaults.
 */
namespace Noxel.Tests.Shell.Settings;

public class SettingsTests : UiFixture
{
    private static TechSettingsService Settings => Get<TechSettingsService>();

    [Fact]
    public void A_new_install_stores_its_defaults_when_they_are_first_read()
    {
        Assert.True(Settings.CurrentTechSettings.IsFirstGame);
        Assert.Equal(
            """{"SoundEnabled":true,"MusicEnabled":true,"AutosaveEnabled":true,"UserLang":0,"GraphicsQuality":0,"CameraSensitivity":5.0,"PlayCount":0}""",
            KeyStore.Text("GameSettings"));
    }

    [Fact]
    public void Values_that_a_stored_record_lacks_get_their_defaults()
    {
        KeyStore.Set("GameSettings", """{"MusicEnabled":false,"PlayCount":7}""");
        var settings = Settings.CurrentTechSettings;
        Assert.Equal((true, false, 5f, 7), (settings.SoundEnabled, settings.MusicEnabled, settings.CameraSensitivity, settings.PlayCount));
    }

    /// <summary>
    /// Zero, not a number, negative and far too large: just the sensitivity becomes 5, and the
    /// stored play count of 7 survives.
    /// </summary>
    [Theory]
    [InlineData("0")]
    [InlineData("\"NaN\"")]
    [InlineData("-3")]
    [InlineData("1e30")]
    public void An_unusable_mouse_speed_is_replaced_by_the_default(string speed)
    {
        KeyStore.Set("GameSettings", $$"""{"CameraSensitivity":{{speed}},"PlayCount":7}""");
        Assert.Equal((5, 7), (Settings.CurrentTechSettings.CameraSensitivity, Settings.CurrentTechSettings.PlayCount));
    }

    [Fact]
    public void Listeners_hear_of_a_change_once_it_is_stored_and_in_force()
    {
        var heard = new List<string>();
        // The listener reads the language and count during the event, so "RU 0" proves that the
        // new language already applies when it is called.
        Settings.AddListener<SettingsEvent>(SettingsEvent.CHANGED, _ => heard.Add($"{Texts.Lang} {Settings.CurrentTechSettings.PlayCount}"));
        Settings.SetLanguage(Lang.RU);
        Settings.IncreasePlayCount();
        Assert.Equal(["RU 0", "RU 1"], heard);
        Assert.Contains("\"PlayCount\":1", KeyStore.Text("GameSettings"));
    }

    [Fact]
    public void A_silenced_game_does_not_forget_what_the_player_chose()
    {
        // Silencing changes the answer of IsSoundEnabled but not the stored choice, so the sound
        // returns afterwards.
        Settings.Silenced = true;
        Assert.False(Settings.IsSoundEnabled());
        Assert.True(Settings.CurrentTechSettings.SoundEnabled);
        Settings.Silenced = false;
        Assert.True(Settings.IsSoundEnabled());
    }
}
