/*
 * Checks how ModificationService combines a sum and a factor on the player's speed, and that they
 * run out with game time but not while the time scale is 0.
 */
namespace Noxel.Tests.Level.Actors.Modifiers;

public sealed class ModifierTests : UiFixture
{
    private float Speed => Get<ModificationService>().Modify(ModifierTarget.PLAYER, ModifierSource.SPEED, 2);

    [Fact]
    public void Sums_come_before_factors_and_last_while_time_runs()
    {
        Assert.Equal(2, Speed);
        Change(ModifierType.MULTIPLY, 1.5f, seconds: 0.5f);
        Change(ModifierType.SUM, 1, seconds: 100);
        // (2 + 1) * 1.5 is 4.5; the other order would give 2 * 1.5 + 1 = 4.
        Assert.Equal(4.5f, Speed);
        Assert.Equal(2, Get<ModificationService>().Modify(ModifierTarget.MONSTER, ModifierSource.SPEED, 2));
        Clock.TimeScale = 0;
        Seconds(1);
        Assert.Equal(4.5f, Speed);
        Clock.TimeScale = 1;
        Seconds(1);
        // The factor's half second is over, while the sum lasts 100 seconds: 2 + 1 = 3.
        Assert.Equal(3, Speed);
    }

    private static void Change(ModifierType type, float value, float seconds) => Get<ModificationService>().Add(
        new Modifier { Target = ModifierTarget.PLAYER, Source = ModifierSource.SPEED, ModifierType = type, Value = value, Duration = seconds });
}
