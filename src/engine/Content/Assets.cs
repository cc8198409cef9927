namespace Engine;

/// <summary>Loads the files that ship with the game, by type and by path in the content folder. File endings are left out.</summary>
public static class Assets
{
    private static readonly HashSet<(Type, string)> _missed = [];
    private static AssetStore? _store;
    private static Task _loads = Task.CompletedTask;

    /// <summary>All templates that can be read, sorted by path.</summary>
    public static IReadOnlyList<Template> Templates => _store?.Templates ?? [];

    internal static AssetStore? Store => _store;

    /// <summary>
    /// Returns the asset, or null and a message in the log. For a component class it returns that component on the root of
    /// the template with this path. It belongs to the template and is in no scene.
    /// </summary>
    public static T? Get<T>(string path) where T : class => Get(typeof(T), path) as T;

    /// <summary>Reads the asset on another thread. The result comes in a later frame, and results come in the order of the calls.</summary>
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
                // Finish after a failure too, or the caller would wait forever.
                T? asset = null;
                Guard.Call(() => asset = Get<T>(path));
                loading.Finish(asset);
            });
        }, TaskScheduler.Default);
        PendingCalls.Add(_loads);
        return loading;
    }

    /// <summary>
    /// Reads templates that will be needed later, by the names that content files use, and prepares the engine for them. It
    /// reads one after the other, to leave most of the processor to the rest of the game. Tests run their frames one by one
    /// and don't read ahead.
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
        // The store is closed, so loads that haven't begun end at once.
        _loads.Wait();
        _missed.Clear();
    }

    private static object? Get(Type type, string path)
    {
        if (type == typeof(Font)) return Font.Named(path);
        if (_store == null) return null;
        if (AssetKinds.Of(type) is not { } kind) return (Get(typeof(Template), path) as Template)?.Master.Get(type);
        if (_store.Find(kind, path) is not { } file)
        {
            if (_missed.Add((type, path))) Log.Warning($"There is no {type.Name} {path}.");
            return null;
        }
        if (!file.AssetPath.Equals(path.Split('#')[0], StringComparison.Ordinal) && _missed.Add((type, path)))
            Log.Warning($"{type.Name} {path} is spelled {file.AssetPath} on the disk.");
        var asset = _store.Get(kind, file);
        return asset is Template { Plan: null } ? null : asset;
    }
}
