using Framework.Tests;

namespace Noxel.Tests.Level.Tutorial;

public sealed class CalmTests() : RoomFixture("")
{
    /// <summary>While a saved game is loaded, the player may be there some frames before the monster.</summary>
    [Fact]
    public void A_house_without_a_monster_yet_is_no_error()
    {
        using var log = new LogCapture();
        Frames(3);
        Assert.True(Get<Calm>().Enabled);
        Assert.DoesNotContain(log.Texts, text => text.StartsWith("Error", StringComparison.Ordinal));
    }
}
