using System.Reflection;

namespace Noxel.Tests;

public class ContentTests
{
    [Fact]
    public void All_content_files_are_sound()
    {
        // The checker looks up the classes that templates name, but only in loaded assemblies.
        Assembly.Load("Game");
        var mistakes = ContentChecker.Run("content");
        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
    }
}
