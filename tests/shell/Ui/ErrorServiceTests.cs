/*
 * Gives ErrorService different failures and checks the dialog, its text and whether the caller's
 * action follows. _followUps counts the runs of that action. Known failures, unexpected ones and
 * missing adverts let it run, while an old version or a cancelled sign-in holds it back. The
 * expected texts are those of the fixture's language, except where a test sets Texts.Lang.
 */
namespace Noxel.Tests.Shell.Ui;

public class ErrorServiceTests : UiFixture
{
    private int _followUps;

    /// <summary>
    /// Server code 3 has a message of its own, while 77 gets the general one for a refused request.
    /// </summary>
    public static TheoryData<Exception, string> Failures => new()
    {
        { new ApiException("no answer", true), "The game server does not answer. Please try again." },
        { ServerError(3), "Your sign-in has expired. Start the game again, and you are back." },
        { ServerError(77), "The game server could not do that. Please try again." },
        { new AuthException(AuthResultCode.ACCOUNT_NOT_FOUND), "There is no such account." },
        { new AuthException(AuthResultCode.AUTHORIZATION_FAULT), "You could not be signed in. Please try again." },
        { new AdapterException("failed"), "You could not be signed in. Please try again." },
        { new NetworkAccessException("off"), "There is no network connection." },
    };

    [Theory]
    [MemberData(nameof(Failures))]
    public void After_the_message_for_a_known_failure_the_callers_action_runs(Exception failure, string message)
    {
        Get<ErrorService>().HandleError(failure, () => _followUps++);
        var dialog = Opened<ErrorDialog>();
        Assert.Equal(message, Text(dialog, "MessageText"));
        // The action waits for the click and does not run when the dialog opens.
        Assert.Equal(0, _followUps);
        Click(dialog, "OkButton");
        Assert.Equal(1, _followUps);
    }

    [Fact]
    public void An_old_version_leads_to_the_store_and_not_to_what_the_caller_wanted()
    {
        Config.Init(new());
        // Code 1003 makes the button lead to the store, which the test sees only in the log, and
        // the action is dropped.
        Get<ErrorService>().HandleError(ServerError(1003), () => _followUps++);
        Click(Opened<ErrorDialog>(), "OkButton");
        Assert.Equal(0, _followUps);
        Assert.Contains(LogLines.Texts, line => line.Contains("Will navigate to store"));
    }

    [Fact]
    public void After_a_cancelled_sign_in_the_callers_action_does_not_run()
    {
        // The cancelled flag matters: the same exception type without it opens an ErrorDialog and
        // lets the action run.
        Get<ErrorService>().HandleError(new AdapterException("stop", cancelled: true), () => _followUps++);
        var dialog = Opened<AlertDialog>();
        Assert.Equal("You did not sign in. Nothing has changed.", Text(dialog, "MessageText"));
        Click(dialog, "OkButton");
        Assert.Equal(0, _followUps);
    }

    [Fact]
    public void Without_an_advert_the_game_goes_on_and_shows_no_message()
    {
        Get<ErrorService>().HandleError(new AdException(AdErrorStatus.LOADING_FAULT, "none"), () => _followUps++);
        // No click is needed here, as the action runs within HandleError.
        Assert.Equal(1, _followUps);
        Assert.False(Dialogs.HasAnyDialog());
    }

    [Fact]
    public void An_unexpected_failure_offers_help()
    {
        Get<ErrorService>().HandleError(new InvalidOperationException("secret inside"), () => _followUps++);
        var dialog = Opened<UnhandledErrorDialog>();
        // The whole text is compared, so the exception's own message cannot have slipped in.
        Assert.Equal("Something went wrong.", Text(dialog, "MessageText"));
        Click(dialog, "CloseButton");
        Assert.Equal(1, _followUps);
    }

    [Theory]
    [InlineData(Lang.EN, "Something went wrong. The file game.log tells what happened.")]
    [InlineData(Lang.RU, "Что-то пошло не так. Что произошло, записано в game.log.")]
    public void An_unexpected_failure_names_the_folder_of_the_log(Lang language, string beginning)
    {
        var file = Path.Combine(DataFolder, "game.log");
        File.WriteAllText(file, "");
        // With a log file set, the message grows by a hint and ends in the folder, on a line of
        // its own.
        LogFile.Keep(file);
        try
        {
            Texts.Lang = language;
            Get<ErrorService>().HandleError(new InvalidOperationException("secret inside"));
            var message = Text(Opened<UnhandledErrorDialog>(), "MessageText");
            Assert.StartsWith(beginning, message);
            Assert.EndsWith("\n" + DataFolder, message);
        }
        finally
        {
            // The log file is static state; left set, it would lengthen the message that the
            // previous test expects.
            LogFile.Keep(null);
        }
    }

    /// <summary>
    /// The message is empty, so the text on the screen must come from the code.
    /// </summary>
    private static ApiException ServerError(int code) => new(new ErrorResponse { Code = code, Message = "" }, 400);
}
