/*
 * Checks the command table on its own, without a running game: how it splits a line, turns words
 * into arguments, reports mistakes and completes what was typed. The table is built from the
 * marked methods of Sample, which write their arguments to Sample.Called, where the tests read
 * them.
 */
namespace Noxel.Tests.Game.Console;

public sealed class CommandTableTests
{
    private static readonly CommandTable _table = new(typeof(Sample));

    public enum Fruit
    {
        APPLE,
        APRICOT,
        PEAR,
    }

    /// <summary>
    /// Case and extra spaces don't matter, and quotes keep spaces or an empty text together as one
    /// argument. TRUE comes back as "True" because it was turned into a bool.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("eat apple", "apple")]
    [InlineData("  EAT   \"two pears\" ", "two pears")]
    [InlineData("eat \"\"", "")]
    [InlineData("count -3 TRUE", "-3 True")]
    public void A_line_calls_its_command(string line, string called)
    {
        Sample.Called = "";
        _table.Run(line);
        Assert.Equal(called, Sample.Called);
    }

    /// <summary>
    /// 3000000000 is whole but above the int limit of 2147483647, so it is refused like 3.5. Of
    /// several surplus words the first is named. A near miss such as "cuont" gets a suggestion,
    /// "sleep" doesn't.
    /// </summary>
    [Theory]
    [InlineData("eat", "fruit is missing: a text. Expected: eat <fruit>")]
    [InlineData("count 3", "loud is missing: true or false. Expected: count <number> <loud>")]
    [InlineData("count 3 true 4 5", "'4' is too much. Expected: count <number> <loud>")]
    [InlineData("count 3.5 true", "number must be a whole number, not '3.5'. Expected: count <number> <loud>")]
    [InlineData("count 3000000000 true", "number must be a whole number, not '3000000000'. Expected: count <number> <loud>")]
    [InlineData("count 3 yes", "loud must be true or false, not 'yes'. Expected: count <number> <loud>")]
    [InlineData("cuont 3 true", "There is no command 'cuont'. Did you mean count?")]
    [InlineData("sleep", "There is no command 'sleep'. Type help to see them all.")]
    public void A_wrong_line_calls_nothing_and_says_what_was_expected(string line, string message)
    {
        // Called is static and keeps its value between cases, so it is set to a mark that no
        // command would leave.
        Sample.Called = "nothing";
        Assert.Equal(message, Assert.Throws<FormatException>(() => _table.Run(line)).Message);
        Assert.Equal("nothing", Sample.Called);
    }

    /// <summary>
    /// A space at the end moves on to the next argument: "E" completes the command, "eat " the
    /// fruit. A number has no choices to offer, and neither has a place after the last argument.
    /// </summary>
    [Theory]
    [InlineData("", "count", "eat")]
    [InlineData("E", "eat")]
    [InlineData("eat ", "eat apple", "eat apricot", "eat pear")]
    [InlineData("eat AP", "eat apple", "eat apricot")]
    [InlineData("count 3 t", "count 3 true")]
    [InlineData("count ")]
    [InlineData("count 3 true t")]
    [InlineData("sleep ")]
    public void A_line_can_be_completed(string typed, params string[] lines) => Assert.Equal(lines, _table.Complete(typed));

    public static class Sample
    {
        public static string Called { get; set; } = "";

        /// <summary>
        /// The parameter names appear in the expected messages, so renaming one changes those
        /// texts.
        /// </summary>
        [ConsoleMethod("eat", "Eat a fruit")]
        public static void Eat([OneOf<Fruit>] string fruit) => Called = fruit;

        [ConsoleMethod("count", "Count to a number")]
        public static void Count(int number, bool loud) => Called = $"{number} {loud}";
    }
}
