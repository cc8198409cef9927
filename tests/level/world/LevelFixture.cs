using System.Diagnostics;

namespace Noxel.Tests.Level.World;

/// <summary>Builds a small house from XML just as the game builds the real one, with the shipped game data.</summary>
public abstract class LevelFixture : UiFixture
{
    private string? _content;

    /// <param name="house">The contents of the house's template, without its root object.</param>
    protected LevelFixture(string house)
    {
        try
        {
            Build(house);
        }
        catch
        {
            // If the constructor fails, xUnit doesn't call Dispose, and the next test could not start the engine.
            Dispose();
            throw;
        }
    }

    protected GameSession Session { get; } = new()
    {
        Level = LevelDifficulty.NORMAL,
        Player = new PlayerSessionModel(3, 0.5f, 1.7f, 0.8f, 1, 0.4f, 3),
        Monster = new MonsterSessionModel(2, 5, 2, 100, 11, 2, 5, 14, 5, 13, true, true, true),
    };

    protected static NoxelWorld House => Get<NoxelWorld>();

    /// <summary>More files in the folder "Test". For templates the name is enough; other files need their extensions, too.</summary>
    protected virtual IReadOnlyDictionary<string, string> Templates => new Dictionary<string, string>();

    /// <summary>The shipped files, and the folder "Test" with the files of this test.</summary>
    protected override string ContentFolder => _content ??= CopyContent();

    protected static T Thing<T>(string name) where T : class => House.GetObjectByName(name)?.Get<T>() ?? throw new InvalidOperationException($"No {name}");

    private void Build(string house)
    {
        File.WriteAllText(Path.Combine(ContentFolder, "Embeded", "Test", "pfHouse.template.xml"),
            $"""<object name="pfHouse">{house}<object name="pfDropTool"/></object>""");
        LoadGameData();
        Get<SessionRepository>().Set(Session);
        var build = Get<NoxelBuilderManager>().CreateDefault().Prefab("Test/pfHouse@embeded").Build();
        // Files are loaded on another thread. On a busy machine that may take more frames than usual, so count the time.
        var patience = Stopwatch.StartNew();
        while (!Host.RunUntil(() => build.IsCompleted, 20)) Assert.True(patience.Elapsed.TotalMinutes < 1, "The house is not built");
        build.GetAwaiter().GetResult();
        Frames(2);
    }

    private static void LoadGameData()
    {
        var folder = Path.GetFullPath(Path.Combine(Here(), "../../../src/server/GameData/Descriptor"));
        foreach (var (name, record) in Descriptors.Singles)
            DescriptorRegistry.Instance.AddSingleDescriptor(DescriptorReader.ReadSingle(Text(name), record));
        foreach (var (name, record) in Descriptors.Collections)
            DescriptorRegistry.Instance.GetCollection(name)!.PutAll(DescriptorReader.ReadCollection(Text(name), record));

        string Text(string name) => File.ReadAllText(Path.Combine(folder, name + ".xml"));
    }

    private static string Here([System.Runtime.CompilerServices.CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;

    private string CopyContent()
    {
        var source = Path.GetFullPath(Path.Combine(Here(), "../../../content"));
        var copy = Path.Combine(DataFolder, "content");
        Link(source, copy, except: "Embeded");
        Link(Path.Combine(source, "Embeded"), Path.Combine(copy, "Embeded"), except: "");
        Directory.CreateDirectory(Path.Combine(copy, "Embeded", "Test"));
        File.WriteAllText(Path.Combine(copy, "Embeded", "Test", "pfHouse.template.xml"), """<object name="pfHouse"/>""");
        foreach (var (name, text) in Templates) File.WriteAllText(Path.Combine(copy, "Embeded", "Test", name.Contains('.') ? name : name + ".template.xml"), text);
        return copy;
    }

    private static void Link(string from, string to, string except)
    {
        Directory.CreateDirectory(to);
        foreach (var entry in Directory.EnumerateFileSystemEntries(from))
            if (Path.GetFileName(entry) != except)
                Directory.CreateSymbolicLink(Path.Combine(to, Path.GetFileName(entry)), entry);
    }
}
