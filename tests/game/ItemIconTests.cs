/*
 * Checks that the prefabs under World/Tool/ in the game's descriptor each have an icon texture.
 */
using System.Runtime.CompilerServices;
using System.Xml.Linq;

namespace Noxel.Tests;

public class ItemIconTests
{
    /// <summary>The inventory derives the name of an icon from the name of its tool.</summary>
    [Fact]
    public void Every_tool_of_the_game_has_an_icon()
    {
        var prefabs = XDocument.Load(Path.Combine(System.AppContext.BaseDirectory, "GameData/Descriptor/objectPrefab.xml")).Descendants("prefab");
        var tools = prefabs.Select(prefab => (string)prefab.Attribute("path")!).Where(path => path.StartsWith("World/Tool/", StringComparison.Ordinal));
        Assert.DoesNotContain(tools, path => !File.Exists(Icon(Path.GetFileName(path))));
    }

    /// <summary>
    /// The compiler fills in the path of this source file, so icons are sought in the source tree,
    /// not beside the binaries. The leading "pf" is cut off: pfAxe gives txAxeIcon.png.
    /// </summary>
    private static string Icon(string tool, [CallerFilePath] string here = "") =>
        Path.Combine(Path.GetDirectoryName(here)!, $"../../content/Embeded/UI/Shop/Texture/ItemIcons/tx{tool["pf".Length..]}Icon.png");
}
