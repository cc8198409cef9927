/*
 * Turns a CreateRequest into a promise of a view. Create has three paths: a request similar to a
 * running one waits in _deferredResponses, one whose template is cached is answered at once, and
 * any other starts a load. OnLoaded ends a load by filling the cache and answering first the
 * request that began it, then those that waited. All paths meet in Answer, which makes the view,
 * runs init on it and settles the promise.
 */
using System.Reflection;

namespace ZelkUI.Core.Service;

/// <summary>
/// Makes views from templates. Each template is loaded only once, and requests that come meanwhile wait for it. Each request
/// gets a view of its own.
/// </summary>
internal sealed class ViewLoader(Func<string, IPromise<Template>> loadPrefab, Action<CreateRequest, SceneObject> init)
{
    private readonly List<CreateRequest> _inProgressRequests = [];
    private readonly List<CreateResponse> _deferredResponses = [];
    private readonly Dictionary<Type, Template> _cachedPrefabs = [];
    private readonly Dictionary<string, Template> _cachedPrefabsByName = [];

    /// <summary>
    /// Read when a load ends. Turning it off adds no new entries, but templates already cached are
    /// still used until FlushCache.
    /// </summary>
    public bool Caching { get; set; } = true;
    public bool Loading => _inProgressRequests.Count > 0;

    /// <summary>
    /// Running loads go on, and still store their template at the end if Caching is on.
    /// </summary>
    public void FlushCache()
    {
        _cachedPrefabs.Clear();
        _cachedPrefabsByName.Clear();
    }

    /// <summary>The result is null when the template can't be loaded. If the template is cached, the result is there at once.</summary>
    public IPromise<SceneObject?> Create(CreateRequest request)
    {
        var response = new CreateResponse(request);
        if (_inProgressRequests.Exists(running => running.IsSimilar(request))) _deferredResponses.Add(response);
        else if (FindCached(request) is { } prefab) Answer(response, prefab);
        else Load(response);
        return response.CreatePromise;
    }

    /// <summary>
    /// The controller type is the key if there is one, otherwise the template name. OnLoaded must
    /// choose the key in the same way, or the entry won't be found.
    /// </summary>
    private Template? FindCached(CreateRequest request) => request.ControllerType is { } type
        ? _cachedPrefabs.GetValueOrDefault(type)
        : _cachedPrefabsByName.GetValueOrDefault(request.PrefabName!);

    private void Load(CreateResponse response)
    {
        var request = response.CreateRequest;
        // A name in the request wins over the one in the controller's attribute. With neither, the
        // exception leaves Create before the request is listed as running, so Loading isn't stuck
        // at true.
        var name = request.PrefabName ?? request.ControllerType!.GetCustomAttribute<UIControllerAttribute>()?.Prefab
            ?? throw new NullReferenceException($"'{request.ControllerType!.Name}' names no template");
        // Listed before the call, because loadPrefab may answer at once and OnLoaded must then
        // find the request to remove it.
        _inProgressRequests.Add(request);
        loadPrefab(name).Done(prefab => OnLoaded(response, prefab), _ => OnLoaded(response, null));
    }

    private void OnLoaded(CreateResponse response, Template? prefab)
    {
        var request = response.CreateRequest;
        // Removed before any answer goes out, so a similar request made from a callback doesn't
        // queue behind a load that is over.
        _inProgressRequests.Remove(request);
        if (prefab != null && Caching)
        {
            if (request.ControllerType is { } type) _cachedPrefabs[type] = prefab;
            else _cachedPrefabsByName[request.PrefabName!] = prefab;
        }
        Answer(response, prefab);
        // FindAll returns a new list, so _deferredResponses can be changed inside the loop. After
        // a failed load those waiting get null too, without another try.
        foreach (var deferred in _deferredResponses.FindAll(waiting => request.IsSimilar(waiting.CreateRequest)))
        {
            _deferredResponses.Remove(deferred);
            Answer(deferred, prefab);
        }
    }

    private void Answer(CreateResponse response, Template? prefab)
    {
        SceneObject? view = null;
        try
        {
            // Asked after the load, so it judges the state at the moment the view would be made.
            // Throwing the obstacle leads to the catch, which rejects the promise.
            if (response.CreateRequest.FindObstacle?.Invoke() is { } obstacle) throw obstacle;
            view = prefab?.Create();
            if (view != null) init(response.CreateRequest, view);
        }
        catch (System.Exception error)
        {
            // An unfinished view must not stay behind at the scene's root.
            EngineObject.DestroyNow(view);
            response.CreatePromise.Reject(error);
            return;
        }
        // Kept outside the try, so an exception that comes out of Resolve doesn't destroy a
        // finished view.
        response.CreatePromise.Resolve(view);
    }

    private readonly record struct CreateResponse(CreateRequest CreateRequest)
    {
        public Promise<SceneObject?> CreatePromise { get; } = new();
    }
}
