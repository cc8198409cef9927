namespace Engine.Tests;

/// <summary>A host whose content folder is filled by the test.</summary>
public abstract class ContentFixture : HostFixture
{
    /// <summary>Writes files and starts a host that knows them. Templates need no file ending.</summary>
    protected void Write(params (string Path, string Text)[] files)
    {
        foreach (var (path, text) in files)
        {
            var file = Path.Combine(ContentFolder, path.Contains('.') ? path : $"Embeded/{path}.template.xml");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
        Restart();
    }

    protected static Template Template(string path)
    {
        var template = Assets.Get<Template>("Embeded/" + path);
        Assert.NotNull(template);
        return template;
    }
}
