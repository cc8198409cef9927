using System.Runtime.CompilerServices;
using System.Xml.Linq;

namespace Noxel.Program.Tests;

public class SolutionTests
{
    /// <summary>A project outside the solution is never compiled, so nobody would notice when it breaks.</summary>
    [Fact]
    public void Each_project_is_in_the_solution()
    {
        var root = Path.GetFullPath(Path.Combine(Here(), "../.."));
        var listed = XDocument.Load(Path.Combine(root, "Noxel.slnx")).Descendants("Project").Select(project => Path.GetFullPath(project.Attribute("Path")!.Value, root));
        Assert.Equal(Directory.GetFiles(root, "*.csproj", SearchOption.AllDirectories).Order(), listed.Order());
    }

    private static string Here([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;
}
