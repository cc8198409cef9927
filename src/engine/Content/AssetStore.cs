using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>The files of one content folder, listed once, and the assets read from them.</summary>
internal sealed class AssetStore
{
    /// <summary>Templates and other files name assets without this folder, as code does that names their pack.</summary>
    private const string Pack = "Embeded/";

    private readonly Dictionary<string, string> _files = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<(Type, string), object?> _assets = [];
    private readonly Dictionary<string, Template> _templates = [];
    private readonly Dictionary<string, XElement?> _documents = [];
    private readonly HashSet<Mistake> _reported = [];
    private readonly Action<Mistake> _report;
    private readonly Dictionary<string, Material?> _surfaces = [];
    private ILookup<string, string>? _filesByName;
    private Template[]? _allTemplates;

    public AssetStore(string folder, Action<Mistake> report)
    {
        Folder = Locate(folder);
        _report = report;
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
        .. FilesWith(Engine.Template.Ending).Select(Template).Where(template => template.Plan != null).OrderBy(template => template.Path, StringComparer.Ordinal),
    ];

    /// <summary>Each mistake is reported once, however many files lead to it.</summary>
    public void Report(Mistake mistake)
    {
        lock (_reported)
        {
            if (!_reported.Add(mistake)) return;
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

    /// <summary>Finds what a content file names, without its pack.</summary>
    public AssetFile? FindNamed(AssetKind kind, string name) => Find(kind, Pack + name) ?? Find(kind, name);

    /// <summary>An asset by its file's name alone, as model files know their materials; the first one by path counts.</summary>
    public T? GetAnywhere<T>(string name) where T : class
    {
        var kind = AssetKinds.Of(typeof(T))!;
        if (FindNamed(kind, name) is { } direct) return Get(kind, direct) as T;
        _filesByName ??= _files.Values.OrderBy(path => path, StringComparer.Ordinal).ToLookup(path => Path.GetFileName(path), StringComparer.OrdinalIgnoreCase);
        var path = kind.Endings.SelectMany(ending => _filesByName[name + ending]).FirstOrDefault();
        return path == null ? null : Get(kind, new AssetFile(this, path, kind.Endings.First(path.EndsWith), "")) as T;
    }

    /// <summary>The look that a model file names: a material file, or else a lit surface of the pictures name_c (colour) and name_n (relief).</summary>
    public Material? Surface(string name)
    {
        if (_surfaces.TryGetValue(name, out var known)) return known;
        var surface = GetAnywhere<Material>(name);
        if (surface == null && GetAnywhere<Texture>(name + "_c") is { } color)
            surface = new Material(name) { Main = color, Normal = GetAnywhere<Texture>(name + "_n") };
        return _surfaces[name] = surface;
    }

    /// <summary>Reads the asset once; null when it can't be read, which is then reported.</summary>
    public object? Get(AssetKind kind, AssetFile file)
    {
        var key = (kind.Type, $"{file.Path}#{file.Part}");
        if (!_assets.TryGetValue(key, out var asset)) _assets[key] = asset = Read(kind, file);
        return asset;
    }

    public bool TryGetRead(AssetKind kind, AssetFile file, out object? asset) => _assets.TryGetValue((kind.Type, $"{file.Path}#{file.Part}"), out asset);

    /// <summary>Takes over what another thread has read, unless it was needed sooner.</summary>
    public object? Keep(AssetKind kind, AssetFile file, object? asset)
    {
        var key = (kind.Type, $"{file.Path}#{file.Part}");
        return _assets.TryAdd(key, asset) ? asset : _assets[key];
    }

    public static object? Read(AssetKind kind, AssetFile file)
    {
        try
        {
            return kind.Read(file);
        }
        catch (Exception error)
        {
            file.Report((error as System.Xml.XmlException)?.LineNumber ?? 0, $"Can't be read as {kind.Type.Name}: {error.Message}");
            return null;
        }
    }

    /// <summary>A relative folder lies where the program was started, or beside or above the program itself.</summary>
    private static string Locate(string folder)
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null && !Directory.Exists(folder) && !Path.IsPathRooted(folder); at = at.Parent)
        {
            var place = Path.Combine(at.FullName, folder);
            if (Directory.Exists(place)) return place;
        }
        return Path.GetFullPath(folder);
    }

    public Template Template(AssetFile file)
    {
        if (!_templates.TryGetValue(file.Path, out var template)) _templates[file.Path] = template = new Template(file);
        return template;
    }

    /// <summary>The root element, read once; null when the file is no sound XML.</summary>
    public XElement? Xml(AssetFile file)
    {
        if (_documents.TryGetValue(file.Path, out var root)) return root;
        try
        {
            using var reader = XmlReader.Create(file.FullPath);
            root = XDocument.Load(reader, LoadOptions.SetLineInfo).Root;
        }
        catch (XmlException error)
        {
            file.Report(error.LineNumber, error.Message);
        }
        return _documents[file.Path] = root;
    }

    public void Close()
    {
        foreach (var template in _templates.Values) template.Close();
    }
}
