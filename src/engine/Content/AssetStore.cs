using System.Collections.Concurrent;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>The files of one content folder, listed once, and the assets read from them.</summary>
internal sealed class AssetStore
{
    /// <summary>The folder of the assets. Content files leave it out when they name one.</summary>
    private const string Pack = "Embeded/";

    private static readonly AssetKind _modelKind = AssetKinds.Of(typeof(Model))!, _spriteKind = AssetKinds.Of(typeof(Sprite))!;

    private readonly Dictionary<string, string> _files = new(StringComparer.OrdinalIgnoreCase);
    private readonly Lazy<ILookup<string, string>> _filesByName;
    private readonly ConcurrentDictionary<(Type, string), Lazy<object?>> _assets = [];
    private readonly ConcurrentDictionary<string, Template> _templates = [];
    private readonly ConcurrentDictionary<string, Material?> _surfaces = [];
    private readonly ConcurrentDictionary<string, XElement?> _documents = [];
    private readonly HashSet<Mistake> _reported = [];
    private readonly Action<Mistake> _report;
    private Template[]? _allTemplates;
    private volatile bool _closed;

    public AssetStore(string folder, Action<Mistake> report)
    {
        Folder = Locate(folder);
        _report = report;
        _filesByName = new(() => _files.Values.Order(StringComparer.Ordinal).ToLookup(path => Path.GetFileName(path), StringComparer.OrdinalIgnoreCase));
        if (!Directory.Exists(Folder)) return;
        foreach (var file in Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories))
        {
            var path = Path.GetRelativePath(Folder, file).Replace('\\', '/');
            if (!_files.TryAdd(path, path)) Report(new Mistake(path, 0, $"Differs from {_files[path]} only in letter case."));
        }
    }

    public string Folder { get; }

    public IReadOnlyList<Template> Templates => _allTemplates ??=
    [
        .. FilesWith(Engine.Template.Ending).Select(Template)
            .Where(template => template.Plan != null).OrderBy(template => template.Path, StringComparer.Ordinal),
    ];

    /// <summary>Reports each mistake only once, even if several files lead to it.</summary>
    public void Report(Mistake mistake)
    {
        lock (_reported)
        {
            if (_closed || !_reported.Add(mistake)) return;
        }
        _report(mistake);
    }

    public IEnumerable<AssetFile> FilesWith(string ending) =>
        _files.Values.Where(path => path.EndsWith(ending, StringComparison.OrdinalIgnoreCase)).Select(path => new AssetFile(this, path, ending, ""));

    /// <summary>The file that holds an asset of this kind; null when there is none.</summary>
    public AssetFile? Find(AssetKind kind, string path)
    {
        var mark = path.IndexOf('#');
        var part = mark < 0 ? "" : path[(mark + 1)..];
        if (mark >= 0) path = path[..mark];
        foreach (var ending in kind.Endings)
        {
            if (_files.TryGetValue(path + ending, out var file)) return new AssetFile(this, file, ending, part);
        }
        return null;
    }

    /// <summary>Finds an asset by the name that content files use.</summary>
    public AssetFile? FindNamed(AssetKind kind, string name) => Find(kind, Pack + name) ?? Find(kind, name);

    /// <summary>
    /// Finds an asset by its file name alone, because model files don't know the folders of their materials. If there are
    /// several, the first path counts.
    /// </summary>
    public T? GetAnywhere<T>(string name) where T : class
    {
        var kind = AssetKinds.Of(typeof(T))!;
        if (FindNamed(kind, name) is { } direct) return Get(kind, direct) as T;
        foreach (var ending in kind.Endings)
        {
            foreach (var path in _filesByName.Value[name + ending]) return Get(kind, new AssetFile(this, path, ending, "")) as T;
        }
        return null;
    }

    /// <summary>
    /// The material that a model file names: a material file or, if there is none, a lit surface made of the pictures name_c
    /// (colour) and name_n (relief).
    /// </summary>
    public Material? Surface(string name) => _surfaces.GetOrAdd(name, FindSurface);

    /// <summary>
    /// Reads the asset once. If it can't be read, that is reported, and the result is null. Threads wait for each other only
    /// if they need the same asset, so that a sound can be loaded while a house is being read.
    /// </summary>
    public object? Get(AssetKind kind, AssetFile file)
    {
        var key = (kind.Type, $"{file.Path}#{file.Part}");
        if (_assets.TryGetValue(key, out var asset)) return asset.Value;
        return _closed ? null : _assets.GetOrAdd(key, _ => new Lazy<object?>(() => Read(kind, file))).Value;
    }

    /// <summary>Reads an asset and all that it needs, if it is there.</summary>
    public void Warm(AssetKind kind, string path)
    {
        if (Find(kind, path) is not { } file) return;
        if (kind == AssetKinds.Template) ReadModels(file, []);
        if (Get(kind, file) is not Template template) return;
        _ = template.Plan;
        if (FrameView.Next != null) DecodeBackgrounds(file);
    }

    public Template Template(AssetFile file) => _templates.GetOrAdd(file.Path, static (_, file) => new Template(file), file);

    /// <summary>The root element, read once; null when the file is not valid XML.</summary>
    public XElement? Xml(AssetFile file) => _documents.GetOrAdd(file.Path, static (_, file) => ReadXml(file), file);

    /// <summary>Assets that are still waiting to be read are skipped from now on.</summary>
    public void Close()
    {
        _closed = true;
        foreach (var template in _templates.Values) template.Close();
    }

    /// <summary>Reads the models of a template on several threads at once, because they take most of the loading time.</summary>
    private void ReadModels(AssetFile template, HashSet<string> known)
    {
        if (!known.Add(template.Path) || Xml(template) is not { } xml) return;
        foreach (var attribute in xml.DescendantsAndSelf().Attributes())
        {
            if (attribute.Name == "template" && FindNamed(AssetKinds.Template, attribute.Value) is { } used) ReadModels(used, known);
            if (attribute.Name != "model" || FindNamed(_modelKind, attribute.Value) is not { } model || !known.Add(model.Path)) continue;
            Task.Run(() => Get(_modelKind, model with { Part = "" }));
        }
    }

    /// <summary>Decodes large pictures beforehand, or a dialog would show its text before its background.</summary>
    private void DecodeBackgrounds(AssetFile template)
    {
        if (Xml(template) is not { } xml) return;
        foreach (var attribute in xml.DescendantsAndSelf().Attributes("sprite"))
        {
            if (FindNamed(_spriteKind, attribute.Value) is not { } file || Get(_spriteKind, file) is not Sprite { Texture: { Slow: true, Uploaded: null } picture }) continue;
            picture.Expect();
            picture.Await();
        }
    }

    private static object? Read(AssetKind kind, AssetFile file)
    {
        try
        {
            return kind.Read(file);
        }
        catch (Exception error)
        {
            file.Report(0, $"Can't be read as {kind.Type.Name}: {error.Message}");
            return null;
        }
    }

    private static XElement? ReadXml(AssetFile file)
    {
        try
        {
            using var reader = XmlReader.Create(file.FullPath);
            return XDocument.Load(reader, LoadOptions.SetLineInfo).Root;
        }
        catch (Exception error) when (error is XmlException or IOException or UnauthorizedAccessException)
        {
            file.Report((error as XmlException)?.LineNumber ?? 0, error.Message);
            return null;
        }
    }

    /// <summary>Looks for a relative folder where the program was started, then beside the program, then in the folders above that.</summary>
    private static string Locate(string folder)
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null && !Directory.Exists(folder) && !Path.IsPathRooted(folder); at = at.Parent)
        {
            var place = Path.Combine(at.FullName, folder);
            if (Directory.Exists(place)) return place;
        }
        return Path.GetFullPath(folder);
    }

    private Material? FindSurface(string name)
    {
        if (GetAnywhere<Material>(name) is { } material) return material;
        return GetAnywhere<Texture>(name + "_c") is { } color ? new Material(name) { Main = color, Normal = GetAnywhere<Texture>(name + "_n") } : null;
    }
}
