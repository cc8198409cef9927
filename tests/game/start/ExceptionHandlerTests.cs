/*
 * Logs errors with an ExceptionHandler in the scene and checks which lines it writes. Written
 * picks out its lines by the star after "Error: ", so other log output doesn't count.
 */
using Framework.Tests;

namespace Noxel.Tests.Game.Start;

public class ExceptionHandlerTests : HostFixture
{
    private readonly SceneObject _holder = new("Handler");

    public ExceptionHandlerTests() => _holder.Add<ExceptionHandler>();

    private List<string> Written => LogLines.Texts.FindAll(text => text.StartsWith("Error: *", StringComparison.Ordinal));

    [Fact]
    public void A_fault_that_repeats_is_written_once_a_second_or_at_its_fourth_time()
    {
        for (var i = 0; i < 3; i++) Log.Exception(new InvalidOperationException("again"));
        Assert.Empty(Written);
        Log.Exception(new InvalidOperationException("again"));
        Assert.Equal(["Error: *Exception* Message=InvalidOperationException: again"], Written);
        // The fifth fault starts a new count and waits for the second to pass. With the time scale
        // at 0, this also shows that the handler's clock runs on during a pause.
        Log.Exception(new InvalidOperationException("again"));
        Clock.TimeScale = 0;
        Frames(52);
        Assert.Equal(2, Written.Count);
    }

    [Fact]
    public void Each_kind_of_error_has_its_own_text_and_none_is_lost_when_the_game_ends()
    {
        Log.Exception(new NullReferenceException("nothing there"));
        Log.Error("no exception");
        Promise.Rejected(new FormatException("odd")).Done();
        // No frame has run since the errors, so it is the handler's end that writes them.
        EngineObject.DestroyNow(_holder);
        Assert.Equal(
            [
                "Error: *NullReferenceException* at (empty stacktrace) \nwith message NullReferenceException: nothing there",
                "Error: *Uncaught Exception* type=FormatException withMessage=odd",
            ], Written);
        // With the handler gone, later errors add no line.
        Log.Exception(new FormatException("late"));
        Frames(60);
        Assert.Equal(2, Written.Count);
    }
}
