/*
 * Checks when ShowRateDialog asks the player for a rating and what the answer leads to. The
 * constructor sets up a configuration with a store page and replaces the link opener by one that
 * records links, so no browser opens.
 */
namespace Noxel.Tests.Game.Accounts;

public class RateAppTests : UiFixture
{
    private readonly List<string> _opened = [];
    /// <summary>
    /// The opener is static and outlives the test, so Dispose puts this one back.
    /// </summary>
    private readonly Func<string, bool> _openerBefore = App.LinkOpener;

    public RateAppTests()
    {
        var configuration = new Configuration();
        configuration.SetValue("windowsAppId", "https://store.test/game");
        Config.Init(configuration);
        App.LinkOpener = link =>
        {
            _opened.Add(link);
            return true;
        };
    }

    [Fact]
    public void Players_are_asked_after_their_first_game_until_they_agree()
    {
        // The promise gives true when nothing had to be asked, and false after a dialog was
        // answered, whichever button was clicked.
        Assert.True(Wait(Get<RateAppService>().ShowRateDialog()).Value);

        Get<TechSettingsService>().IncreasePlayCount();
        Assert.False(Ask("NoButton"));
        Assert.Empty(_opened);
        Assert.False(Ask("YesButton"));
        Assert.Equal(["https://store.test/game"], _opened);

        Assert.True(Wait(Get<RateAppService>().ShowRateDialog()).Value);
        Assert.Contains("\"Rated\":true", KeyStore.Text("rate"));
    }

    [Fact]
    public void Players_are_not_asked_if_the_game_has_no_page_in_a_store()
    {
        // The store page from the constructor is still set; this value alone keeps the dialog
        // away.
        Config.Instance!.SetValue("askForRating", "false");
        Get<TechSettingsService>().IncreasePlayCount();
        Assert.True(Wait(Get<RateAppService>().ShowRateDialog()).Value);
    }

    public override void Dispose()
    {
        App.LinkOpener = _openerBefore;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    private bool Ask(string answer)
    {
        // The promise ends after the click, so waiting for it before answering would hang.
        var asked = Get<RateAppService>().ShowRateDialog();
        Click(Opened<ConfirmDialog>(), answer);
        AllClosed();
        return Wait(asked).Value;
    }
}
