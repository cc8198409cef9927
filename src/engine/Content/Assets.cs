namespace Engine;

/// <summary>What ships with the game, by kind and path in the content folder, without file endings.</summary>
public static class Assets
{
    private static readonly HashSet<(Type, string)> Missed = [];
    private static AssetStore? _store;
    private static Task _loads = Task.CompletedTask;

    /// <summary>All templates that can be read, sorted by path.</summary>
    public static IReadOnlyList<Template> Templates => _store?.Templates ?? [];

    internal static AssetStore? Store => _store;

    /// <summary>
    /// The asset, or null and a message in the log. A component class gives the component on the root of the template
    /// with this path; it belongs to the template and lives in no scene.
    /// </summary>
    public static T? Get<T>(string path) where T : class => Get(typeof(T), path) as T;

    /// <summary>The same, read by another thread and answered in a later frame. Answers come in the order of the calls.</summary>
    public static Loading<T> Load<T>(string path) where T : class
    {
        var loading = new Loading<T>();
        var store = _store;
        _loads = _loads.ContinueWith(_ =>
        {
            Guard.Call(() => store?.Warm(AssetKinds.Of(typeof(T)) ?? AssetKinds.Template, path));
            MainQueue.Post(() =>
            {
                if (_store != store) return;
                // Whoever waits must hear of a failure too.
                T? asset = null;
                Guard.Call(() => asset = Get<T>(path));
                loading.Finish(asset);
            });
        }, TaskScheduler.Default);
        PendingCalls.Add(_loads);
        return loading;
    }

    /// <summary>
    /// Reads templates that will be asked for later, named as content files name them, and prepares the engine for them. One
    /// after the other, so that the rest of the game has the processor; a host that is stepped by hand has no time in between.
    /// </summary>
    public static async Task ReadAhead(IEnumerable<string> templates)
    {
        if (_store is not { } store || EngineHost.Current is not { Live: true }) return;
        foreach (var name in templates)
        {
            if (store.FindNamed(AssetKinds.Template, name) is not { } file) continue;
            var template = store.Template(file);
            var sound = await Task.Run(() => template.Plan != null);
            if (_store != store) return;
            if (sound) EngineHost.Current?.Expect(template.Master);
        }
    }

    internal static void Open(string folder) => _store = new AssetStore(folder, static mistake => Log.Error(mistake.ToString()));

    internal static void Close()
    {
        _store?.Close();
        _store = null;
        // What was asked for and not read yet ends without reading.
        _loads.Wait();
        Missed.Clear();
    }

    private static object? Get(Type type, string path)
    {
        if (type == typeof(Font)) return Font.Named(path);
        if (_store == null) return null;
        if (AssetKinds.Of(type) is not { } kind) return (Get(typeof(Template), path) as Template)?.Master.Get(type);
        if (_store.Find(kind, path) is not { } file)
        {
            if (Missed.Add((type, path))) Log.Warning($"There is no {type.Name} {path}.");
            return null;
        }
        if (!file.AssetPath.Equals(path.Split('#')[0], StringComparison.Ordinal) && Missed.Add((type, path)))
            Log.Warning($"{type.Name} {path} is spelled {file.AssetPath} on the disk.");
        var asset = _store.Get(kind, file);
        return asset is Template { Plan: null } ? null : asset;
    }
}
