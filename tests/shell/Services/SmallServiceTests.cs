/*
 * Checks that CryptService uses no more than 16 letters of a key, and that TimerService counts on
 * while the time scale is zero.
 */
using Framework.Tests;

namespace Noxel.Tests.Shell.Services;

public class SmallServiceTests : HostFixture
{
    [Theory]
    [InlineData("short", "short")]
    [InlineData("0123456789abcdefTAIL", "0123456789abcdef")]
    public void A_text_can_be_read_again_with_the_first_16_letters_of_its_key(string key, string sameKey)
    {
        var crypt = new CryptService();
        Assert.Equal("<дом/>", crypt.Decrypt(sameKey, crypt.Encrypt(key, "<дом/>")));
        Assert.Equal(24, crypt.Encrypt(key, "abc").Length);
    }

    [Fact]
    public void Waiting_goes_on_while_the_game_is_paused_and_can_be_cancelled()
    {
        var timer = Root.Add<TimerService>();
        Clock.TimeScale = 0;
        var (done, cancelled) = (false, false);
        timer.Wait(2).Then(() => done = true);
        var second = timer.Wait(1);
        // Cancelling rejects the promise at once, with no frame in between.
        second.Catch(error => cancelled = error is PromiseCancelled);
        timer.Cancel(second);
        Assert.True(cancelled);
        // The two seconds must end between frame 99 and frame 101.
        Frames(99);
        Assert.False(done);
        Frames(2);
        Assert.True(done);
    }
}
