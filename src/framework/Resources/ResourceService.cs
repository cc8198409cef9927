/*
 * Turns an asset name into a pack load followed by an asset load. LoadResource asks the pack
 * manager for the pack, LoadFromPack gets the asset out of it, and the pack is given back once the
 * result is handed over. The methods for single asset types go the same way, and the overloads
 * with a callback hand their promise to Deliver. OnCreated must run before the first load, as it
 * injects the manager and registers the packaged packs.
 */
namespace ZelkCommons.Resources;

/// <summary>
/// Loads assets by name: path, "@" and pack, as in "Audio/Music/sndMainTheme@embeded".
/// When a load fails, the methods with a promise reject it; those with a callback log the failure and pass null.
/// </summary>
public sealed class ResourceService : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ResourceService>();

    [Inject] private ResourcePackManager _packManager = null!;
    /// <summary>
    /// Raised when a request starts and lowered before its promise is resolved or rejected by
    /// LoadFromPack, so a handler there no longer sees its own request as running.
    /// </summary>
    private int _loadRequests;

    public bool IsLoadingInProgress => _loadRequests > 0;

    public static string GetPackName(string resourceName) => Split(resourceName)[1];

    public static string GetAssetName(string resourceName) => Split(resourceName)[0];

    public IPromise<T> LoadResource<T>(string resourceName) where T : class => new Promise<T>((resolve, reject) =>
    {
        // Split before the counter goes up, so that an invalid name throws without leaving a
        // request counted.
        var packName = GetPackName(resourceName);
        _loadRequests++;
        _packManager.LoadPack(packName).Done(
            pack => LoadFromPack(pack, packName, resourceName, resolve, reject),
            error =>
            {
                // The promise stays unsettled here, so no handler of the caller runs while the
                // application is ending.
                if (IsTornDown())
                {
                    _logger.Debug($"Trying to load pack when ResourceService is destroyed, pack={packName}, resource={resourceName}, type={typeof(T).Name}");
                    return;
                }
                // LoadPack has already given back the references of a failed load, so FreePack
                // must not be called here as well.
                _logger.Warn($"Error at load pack '{packName}' for resource '{resourceName}' of type '{typeof(T).Name}'", error);
                _loadRequests--;
                reject(error);
            });
    });

    public void LoadResource<T>(string resourceName, ResourcePack.LoadCallback<T> callback, List<object?>? initParams = null) where T : class =>
        Deliver(LoadResource<T>(resourceName), resourceName, callback, initParams ?? []);

    public IPromise<Template> LoadPrefab(string prefabName) => LoadResource<Template>(prefabName);

    public void LoadPrefab(string prefabName, ResourcePack.LoadCallback<Template> callback, List<object?>? initParams = null) =>
        LoadResource(prefabName, callback, initParams);

    public IPromise<Texture> LoadTexture(string textureName) => LoadResource<Texture>(textureName);

    public void LoadTexture(string textureName, ResourcePack.LoadCallback<Texture> callback, List<object?>? initParams = null) =>
        LoadResource(textureName, callback, initParams);

    public IPromise<Sprite> LoadSprite(string spriteName) => LoadResource<Sprite>(spriteName);

    public void LoadSprite(string spriteName, ResourcePack.LoadCallback<Sprite> callback, List<object?>? initParams = null) =>
        LoadResource(spriteName, callback, initParams);

    public IPromise<AnimatorController> LoadRuntimeAnimationController(string controllerName) =>
        LoadResource<AnimatorController>(controllerName);

    public void LoadRuntimeAnimationController(string controllerName, ResourcePack.LoadCallback<AnimatorController> callback,
        List<object?>? initParams = null) => LoadResource(controllerName, callback, initParams);

    public IPromise<AudioClip> LoadAudioClip(string audioClipName) => LoadResource<AudioClip>(audioClipName);

    public void LoadAudioClip(string audioClipName, ResourcePack.LoadCallback<AudioClip> callback, List<object?>? initParams = null) =>
        LoadResource(audioClipName, callback, initParams);

    public IPromise<Configuration> LoadConfiguration(string configurationName) =>
        LoadResource<TextAsset>(configurationName).Then(Parse);

    /// <summary>
    /// Goes to Deliver directly, because the asset in the pack is a TextAsset and becomes a
    /// Configuration only through the promise version.
    /// </summary>
    public void LoadConfiguration(string configurationName, ResourcePack.LoadCallback<Configuration> callback,
        List<object?>? initParams = null) => Deliver(LoadConfiguration(configurationName), configurationName, callback, initParams ?? []);

    public IPromise<List<string>> GetAllAssetNames(string packName)
    {
        _loadRequests++;
        var names = _packManager.LoadPack(packName).Then(pack =>
        {
            try
            {
                return pack.GetAllAssetNames();
            }
            finally
            {
                // The pack is needed only while its names are read, and is given back even when
                // reading them throws, as it does for a BundlePack.
                _packManager.FreePack(packName);
            }
        });
        names.Done(
            _ => { _loadRequests--; },
            error =>
            {
                _loadRequests--;
                _logger.Error(NamesMessage(packName), error);
            });
        return names;
    }

    public void GetAllAssetNames(string packName, Action<List<string>?> callback) =>
        GetAllAssetNames(packName).Done(
            names => Report(() => callback(names), NamesMessage(packName)),
            _ => Report(() => callback(null), NamesMessage(packName)));

    protected override void OnCreated()
    {
        this.Inject();
        // These names are what follows the "@" in a resource name. "default" takes the path as it
        // is and answers within the call; "embeded" looks below its own folder and answers later.
        _packManager.AddResourcePack("default", new BuiltInPack());
        _packManager.AddResourcePack("embeded", new EmbededPack());
    }

    /// <summary>
    /// Exactly one "@" is required: "a" gives one part and "a@b@c" three, and both throw. An empty
    /// half is let through.
    /// </summary>
    private static string[] Split(string resourceName) => resourceName.Split('@') is { Length: 2 } parts
        ? parts
        : throw new Exception("invalid resource name " + resourceName);

    private static string NamesMessage(string packName) => $"Error at GetAllAssetNames for pack '{packName}'";

    /// <summary>Logs an error in a caller's callback, so that it doesn't disturb other loads.</summary>
    private static void Report(Action callback, string message)
    {
        try
        {
            callback();
        }
        catch (Exception error)
        {
            _logger.Error(message, error);
        }
    }

    private static Configuration Parse(TextAsset asset)
    {
        var configuration = new Configuration();
        // A byte order mark is not part of the XML text, so it is taken off before parsing.
        configuration.LoadXml(XmlUtils.Parse(asset.Text.StripBOM()));
        return configuration;
    }

    private void LoadFromPack<T>(ResourcePack pack, string packName, string resourceName, Action<T> resolve, Action<Exception> reject)
        where T : class
    {
        _logger.Trace($"Will load resource of type={typeof(T).Name} name={resourceName}");
        try
        {
            // The pack may answer within this call, as BuiltInPack does, or later, as EmbededPack
            // does. The catch sees only what is thrown before the call returns, such as a missing
            // asset in BuiltInPack.
            pack.LoadResource<T>(GetAssetName(resourceName), (asset, _) => End(asset, null), []);
        }
        catch (Exception error)
        {
            End(null, error);
        }

        // Settles the promise for both outcomes. A null asset counts as a failure even without an
        // exception, as when EmbededPack finds nothing, and then gets an exception made here.
        void End(T? asset, Exception? error)
        {
            _loadRequests--;
            if (asset != null)
            {
                resolve(asset);
            }
            else
            {
                _logger.Warn(LogRecord.Create($"Error at load resource '{resourceName}' in pack '{packName}' of type '{typeof(T).Name}'").Exception(error));
                reject(error ?? new NullReferenceException($"Loaded resource='{resourceName}' is null"));
            }
            // Comes after resolve and reject, so the pack keeps its reference while the result is
            // handed over; an unload policy could otherwise drop it earlier.
            _packManager.FreePack(packName);
        }
    }

    private void Deliver<T>(IPromise<T> load, string resourceName, ResourcePack.LoadCallback<T> callback, List<object?> initParams)
        where T : class
    {
        var what = $"resource '{resourceName}' of type '{typeof(T).Name}'";
        load.Done(
            asset =>
            {
                if (callback.Target is null) _logger.Warn("Target already destroyed, while loading " + what);
                else Report(() => callback(asset, initParams), "Error at process callback for loaded " + what);
            },
            error =>
            {
                // While the application is ending, the callback isn't called at all, not even with
                // null.
                if (IsTornDown())
                {
                    _logger.Debug($"Trying to load resource when ResourceService is destroyed, resource={resourceName}, type={typeof(T).Name}");
                    return;
                }
                _logger.Error("Error at load " + what, error);
                Report(() => callback(null, initParams), $"Error at process callback for loaded with error '{resourceName}' of type '{typeof(T).Name}'");
            });
    }

    /// <summary>Whether the application is ending, so that nobody waits for a load any more.</summary>
    private bool IsTornDown() => this.IsDestroyed() || AppContext.Container.IsDestroyed();
}
