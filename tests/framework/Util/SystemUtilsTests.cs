/*
 * Checks that paths are brought to one lower-case spelling, without a separator at the end or ".."
 * inside, and that digests match the published values for "abc".
 */
namespace Framework.Tests.Util;

public class SystemUtilsTests
{
    [Fact]
    public void Different_spellings_of_a_path_become_the_same_text()
    {
        var folder = Path.GetTempPath().TrimEnd(Path.DirectorySeparatorChar);
        var expected = Path.Combine(folder, "some dir").ToLowerInvariant();
        Assert.Equal(expected, SystemUtils.NormalizePath(Path.Combine(folder, "Some dir") + Path.DirectorySeparatorChar));
        Assert.Equal(expected, SystemUtils.NormalizePath(Path.Combine(folder, "x", "..", "some dir")));
        Assert.Equal("", SystemUtils.NormalizePath(""));
    }

    [Fact]
    public void Digests_are_lower_case_hexadecimal()
    {
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", HashUtils.MakeMd5("abc"));
        var file = Path.GetTempFileName();
        // Writes UTF-8 without a byte order mark, so the file holds just the three letters and has
        // the digest of the text.
        File.WriteAllText(file, "abc");
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", HashUtils.MakeFileMd5(file));
        Assert.Equal("a9993e364706816aba3e25717850c26c9cd0d89d", HashUtils.MakeFileSha1(file));
        File.Delete(file);
    }
}
