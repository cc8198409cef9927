/*
 * Plays a graphics card of a given power against Fineness and checks the drawing scale it settles
 * on. Each turn feeds back a frame time that depends on the scale chosen before.
 */
namespace Engine.Tests;

public class FinenessTests
{
    private const double Refresh = 1 / 60.0;

    /// <param name="power">How many times the window's pixels the card can fill in one refresh.</param>
    /// <param name="expected">The scale on which it must settle.</param>
    [Theory]
    [InlineData(10, 2)]
    [InlineData(2.5, 1.4)]
    [InlineData(1.2, 1)]
    [InlineData(0.6, 0.7)]
    public void A_card_draws_as_finely_as_it_can(double power, float expected)
    {
        var fineness = new Fineness();
        var (dropped, settled) = (0, 0);
        for (var i = 0; i < 60_000; i++)
        {
            // Cost grows with the square of the scale: a power of 2.5 carries 1.4 (1.96) but not 2
            // (4).
            var late = fineness.Scale * fineness.Scale > power;
            fineness.Frame(late ? Refresh * 2 : Refresh, Refresh / 4, Refresh);
            // The first half is for finding the scale and isn't judged.
            if (i < 30_000) continue;
            if (late) dropped++;
            if (fineness.Scale == expected) settled++;
        }
        Assert.True(dropped < 300, $"{dropped} pictures dropped");
        Assert.True(settled > 29_000, $"settled for {settled} frames");
    }

    [Fact]
    public void A_late_processor_changes_nothing()
    {
        var fineness = new Fineness();
        // The processor takes 1.9 of the 2 refreshes, so coarser drawing would gain nothing.
        for (var i = 0; i < 200; i++) fineness.Frame(Refresh * 2, Refresh * 1.9, Refresh);
        Assert.Equal(1, fineness.Scale);
    }
}
