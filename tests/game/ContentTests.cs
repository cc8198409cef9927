using System.Reflection;

namespace Noxel.Tests;

public class ContentTests
{
    [Fact]
    public void All_content_files_are_sound()
    {
        // Templates name the game's classes before any of its code has run.
        Assembly.Load("Game");
        var mistakes = ContentChecker.Run("content");
        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
    }
}
