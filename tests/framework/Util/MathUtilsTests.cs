/*
 * Checks the maths helpers at the values where they are easily wrong: ends of ranges, numbers too
 * large to step through, rounding limits and empty input.
 */
namespace Framework.Tests.Util;

public class MathUtilsTests
{
    /// <summary>
    /// Angles above the range come down only until they are no more than 360, so 720 gives 360,
    /// while negative ones rise until they reach 0, so -360 gives 0.
    /// </summary>
    [Theory]
    [InlineData(-30, 330)]
    [InlineData(360, 360)]
    [InlineData(720, 360)]
    [InlineData(725, 5)]
    [InlineData(-360, 0)]
    public void Angles_come_into_a_full_turn(float angle, float expected) => Assert.Equal(expected, MathUtils.AngleToInterval0To360(angle));

    [Theory]
    [InlineData(190, -170)]
    [InlineData(180, 180)]
    [InlineData(-180, -180)]
    [InlineData(-190, 170)]
    public void Angles_come_into_half_a_turn_either_way(float angle, float expected) => Assert.Equal(expected, MathUtils.AngleToInterval180To180(angle));

    [Fact]
    public void Extreme_numbers_cause_no_endless_loop()
    {
        // At this size a float doesn't change when 360 is subtracted, so a loop of single turns
        // would never end.
        Assert.InRange(MathUtils.AngleToInterval0To360(1e30f), -1e30f, 1e30f);
        Assert.True(float.IsNaN(MathUtils.AngleToInterval0To2Pi(float.PositiveInfinity)));
        Assert.Throws<ArgumentOutOfRangeException>(() => MathUtils.ClampWithStep(0, 1, 5, 0));
    }

    /// <summary>
    /// From 0 the steps are 0.3, 0.6, 0.9 and 1.2, the first inside 1 to 5; from 6.1 they end at
    /// 4.9. 5.0005 is over the limit by so little that it stays.
    /// </summary>
    [Theory]
    [InlineData(0, 1.2f)]
    [InlineData(2, 2)]
    [InlineData(6.1f, 4.9f)]
    [InlineData(5.0005f, 5.0005f)]
    public void A_value_moves_to_its_range_in_whole_steps(float value, float expected) =>
        Assert.Equal(expected, MathUtils.ClampWithStep(value, 1, 5, 0.3f), 0.0001f);

    [Fact]
    public void A_throw_rises_by_its_height()
    {
        Assert.Equal(new Vector3(1, 3, 0), MathUtils.CalcParabola(Vector3.Zero, new Vector3(2, 0, 0), 3, 0.5f));
        // Past the end the place stays at x = 2, but the height goes on along the curve: 4 * 3 *
        // 1.5 * (1 - 1.5) = -9.
        Assert.Equal(new Vector3(2, -9, 0), MathUtils.CalcParabola(Vector3.Zero, new Vector3(2, 0, 0), 3, 1.5f));
    }

    [Fact]
    public void Comparisons_allow_for_rounding()
    {
        Assert.True(MathUtils.IsFloatEquals(1, 1.0009f));
        Assert.False(MathUtils.IsFloatEquals(1, 1.0011f));
        var turn = QuaternionExtension.FromAngleY(1);
        // A quaternion and its negative are the same rotation.
        Assert.True(MathUtils.IsQuaternionEquals(turn, -turn));
        Assert.False(MathUtils.IsQuaternionEquals(turn, QuaternionExtension.FromAngleY(1.01f)));
        Assert.Equal(float.MaxValue, MathUtils.Min());
        // Halves go to the even neighbour: 0.5 to 0 and 1.5 to 2.
        Assert.Equal(new Vector2(0, 2), new Vector2(0.5f, 1.5f).Round());
    }

    /// <summary>
    /// The angles are 10 and -10 degrees in radians, so the turn is -20 and not 340.
    /// </summary>
    [Fact]
    public void Headings_turn_the_short_way() =>
        Assert.Equal(-20, QuaternionExtension.GetSignedAngleXZ(QuaternionExtension.FromAngleY(MathF.PI / 18), QuaternionExtension.FromAngleY(-MathF.PI / 18)), 0.01f);

    [Fact]
    public void Values_of_an_enumeration_fit_a_set()
    {
        var days = new BitFieldEnum<DayOfWeek>();
        days.SetBit(DayOfWeek.Friday, true);
        days.SetBit(DayOfWeek.Monday, true);
        days.SetBit(DayOfWeek.Monday, false);
        // Friday is 5 in DayOfWeek, and bit 5 alone is 32; Monday's bit was set and cleared again.
        Assert.Equal((true, false, 32), (days.IsSet(DayOfWeek.Friday), days.IsSet(DayOfWeek.Monday), days.RawValue));
        Assert.Throws<ArgumentException>(() => new BitFieldEnum<int>());
    }

    [Fact]
    public void Lists_split_into_chunks()
    {
        var list = new List<int> { 1, 2, 3, 4, 5 };
        Assert.Equal([[1, 2], [3, 4], [5]], list.SplitList(2));
        Assert.Throws<ArgumentOutOfRangeException>(() => list.SplitList(0));
    }
}
