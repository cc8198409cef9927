/*
 * Pins the exact results of the string helpers that change name styles, cut text and drop a byte
 * order mark.
 */
namespace Framework.Tests.Extension;

public class StringExtensionTests
{
    /// <summary>
    /// An underscore already present is not doubled: "a1_b" gives "A1_B".
    /// </summary>
    [Theory]
    [InlineData("userId", "USER_ID")]
    [InlineData("UserId", "USER_ID")]
    [InlineData("ABC", "A_B_C")]
    [InlineData("a1_b", "A1_B")]
    public void Camel_case_becomes_a_constant_name(string text, string expected) => Assert.Equal(expected, text.CamelCaseToUnderscore());

    /// <summary>
    /// An underscore is dropped only when a character follows it to be raised, so "abc_" keeps its
    /// last one, and "a__b" keeps the second as that character.
    /// </summary>
    [Theory]
    [InlineData("ACTIVE_USER", "ActiveUser")]
    [InlineData("_abc", "Abc")]
    [InlineData("a__b", "A_b")]
    [InlineData("abc_", "Abc_")]
    [InlineData("", "")]
    public void A_constant_name_becomes_camel_case(string text, string expected) => Assert.Equal(expected, text.UnderscoreToCamelCase());

    /// <summary>
    /// The limit includes the replacement: at 4 with "..", two letters stay.
    /// </summary>
    [Theory]
    [InlineData("abcdef", 4, "..", "ab..")]
    [InlineData("abcdef", 4, null, "abcd")]
    [InlineData("abc", 3, "..", "abc")]
    public void Long_texts_are_cut(string text, int length, string? replace, string expected) =>
        Assert.Equal(expected, text.Truncate(length, replace));

    [Fact]
    public void A_byte_order_mark_is_dropped() => Assert.Equal("abc", " \uFEFFabc ".StripBOM());
}
