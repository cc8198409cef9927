/*
 * Feeds errors to an ExceptionHandler component and checks when it writes them to its logger, a
 * repeated error being collected instead of logged each time.
 */
namespace Framework.Tests.Logging;

public class ExceptionHandlerTests : HostFixture
{
    [Fact]
    public void Repeated_errors_are_logged_once_a_second_or_at_the_third_repeat()
    {
        var o = new SceneObject("collector");
        o.Add<ExceptionHandler>();
        Host.Frame();
        var error = new NullReferenceException("gone");
        Log.Exception(error);
        Log.Exception(new InvalidOperationException("other"));
        Assert.Empty(Collected());

        // The third repeat writes everything collected so far at once, including the other error.
        for (var i = 0; i < 3; i++) Log.Exception(error);
        Assert.Equal(
            [
                "*NullReferenceException* at (empty stacktrace) \nwith message NullReferenceException: gone",
                "*Exception* InvalidOperationException: other ErrorStackTrace: (empty stacktrace)",
            ],
            Collected());

        // A single further error has to wait for the frames that follow.
        Log.Exception(error);
        Frames(55);
        Assert.Equal(3, Collected().Count);

        // While the object is inactive, errors are not collected, not even for later.
        o.Active = false;
        Log.Exception(error);
        o.Active = true;
        Frames(55);
        Assert.Equal(3, Collected().Count);
    }

    private List<string> Collected() =>
        [.. LogLines.Events.Where(e => e.LoggerName == nameof(ExceptionHandler)).Select(e => e.FormattedMessage)];
}
