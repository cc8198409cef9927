/*
 * Turns a request into a view in steps: ViewLoader supplies the instance and is given InitUI as a
 * callback, InitUI wires the parts and binds the controller, and Place then sets parent and name
 * and runs the load callback. Collections send their items through the single-view path and join
 * the promises with Promise.All. AttachController and the public InitUI use the same wiring on
 * objects that exist already, without loading or placing. OnCreated must run before the first
 * request, because it injects the services that loading and wiring read.
 */
namespace ZelkUI.Core.Service;

/// <summary>
/// Makes all views of the game: loads the template, gives its parts the services they need, binds the controller and puts the
/// view into its container. If the template is already loaded, the view is there when the call returns.
/// </summary>
public sealed class UIService : GameEventDispatcher
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<UIService>();

    /// <summary>
    /// ScreenStructureManager injects this service in turn, so it is asked for here only when it is
    /// used.
    /// </summary>
    [Inject] private IoCProvider<ScreenStructureManager> _screenStructureManager = null!;
    [Inject] private ResourceService _resourceService = null!;
    [Inject] private IResourceDataSource _resourceDataSource = null!;
    [Inject] private ISoundDataSource _soundDataSource = null!;

    private readonly ViewLoader _loader;
    private Dictionary<Type, PrefabBinding>? _controllerTypes;

    /// <summary>
    /// The lambda reads _resourceService at each load, because the field is still unset while the
    /// constructor runs.
    /// </summary>
    public UIService() => _loader = new ViewLoader(name => _resourceService.LoadPrefab(name), InitUI);

    public delegate void LoadUICallback<in T>(T controller);
    public delegate void LoadUIItemCallback<in TC, TP>(TC controller, ItemData<TP> itemData);
    public delegate void LoadUIItemIndexCallback<in TC, in TP>(TC controller, int index, TP itemData);
    public delegate void LoadAllUIItemsCallback();
    public delegate void LoadUIWithoutControllerCallback(SceneObject? uiObject);
    public delegate void LoadUICollectionWithoutControllerCallback<TP>(SceneObject? uiObject, ItemData<TP> itemData);

    /// <summary>Whether loaded templates are kept.</summary>
    public bool Caching
    {
        get => _loader.Caching;
        set => _loader.Caching = value;
    }

    public bool Loading => _loader.Loading;

    // If the scan failed in OnCreated, it fails again here, where the caller gets the exception.
    private Dictionary<Type, PrefabBinding> ControllerTypes => _controllerTypes ??= ControllerScan.Run();

    public void FlushCache() => _loader.FlushCache();

    public IPromise<SceneComponent> Create(UiModel model) => Create<SceneComponent>(model);

    /// <summary>
    /// Fails with a <see cref="UICreateCanceledException"/> if the container, or the screen that asked for the view, is
    /// destroyed meanwhile.
    /// </summary>
    public IPromise<T> Create<T>(UiModel model) where T : class
    {
        var data = model.Data;
        // Remembered now, so that the later check concerns the screen that asked. If there is
        // none, it stays null and can't cancel the request.
        var screen = _screenStructureManager.Get().OrNull()?.ScreenUiContainer;
        Dispatch(new UILoadEvent(UILoadEvent.LOADING_STARTED));
        return _loader.Create(new CreateRequest(data.Controller, data.InitParameters, Obstacle))
            .Then(view =>
            {
                var controller = Place(view, data, Obstacle);
                // The cast goes through object because T is only known to be a class. A controller
                // of another type throws here, after Place has attached the view.
                var result = (T)(object)controller!;
                Dispatch(new UILoadEvent(UILoadEvent.LOADING_FINISHED));
                return result;
            });

        System.Exception? Obstacle() => FindObstacle(data, screen);
    }

    /// <summary>Resolves when the views of all items are there.</summary>
    public IPromise Create(UiCollectionModel model)
    {
        var data = model.Data;
        // Null and empty collections finish at once, without any load event.
        if (data.Collection is not { Count: > 0 } items)
        {
            data.LoadAllCallback?.Invoke();
            return Promise.Resolved();
        }
        // Create dispatches for each item too: a successful collection of three gives four started
        // and four finished events, so a listener has to count them instead of taking the first
        // finish for the end.
        Dispatch(new UILoadEvent(UILoadEvent.LOADING_STARTED));
        return Promise.All(items.Select((item, index) => Create(ItemModel(data, item, index))).ToArray<IPromise>()).Then(() =>
        {
            data.LoadAllCallback?.Invoke();
            Dispatch(new UILoadEvent(UILoadEvent.LOADING_FINISHED));
        });
    }

    /// <summary>The view stays at the scene's root. The result is null if its template can't be loaded.</summary>
    public IPromise<SceneObject?> CreateWithoutController(string prefab)
    {
        Dispatch(new UILoadEvent(UILoadEvent.LOADING_STARTED));
        return _loader.Create(new CreateRequest(prefab)).Then(view =>
        {
            Dispatch(new UILoadEvent(UILoadEvent.LOADING_FINISHED));
            return view;
        });
    }

    public void CreateWithoutController(string prefab, LoadUIWithoutControllerCallback callback) =>
        CreateWithoutController(prefab).Done(view => callback(view));

    public IPromise CreateCollectionWithoutController<TP>(string prefab, IReadOnlyList<TP> initParams,
        LoadUICollectionWithoutControllerCallback<TP> configureCallback) => CreateCollection(prefab, initParams, configureCallback, null);

    public void CreateCollectionWithoutController<TP>(string prefab, IReadOnlyList<TP> initParams,
        LoadUICollectionWithoutControllerCallback<TP> configureCallback, Action allCompleteCallback)
    {
        if (initParams.Count == 0) allCompleteCallback();
        else CreateCollection(prefab, initParams, configureCallback, allCompleteCallback).Done();
    }

    /// <summary>Gives an existing object a controller. Returns null when the class is not an interface controller.</summary>
    public SceneComponent? AttachController(Type type, SceneObject uiObject, params object?[]? initParams)
    {
        // Wires the whole object again, children included, so their data sources are set anew as
        // well.
        InitUI(new CreateRequest(type, initParams), uiObject);
        return uiObject.Get(type);
    }

    public TP AttachController<TP>(SceneObject uiObject, params object?[]? initParams) where TP : SceneComponent =>
        (TP)AttachController(typeof(TP), uiObject, initParams)!;

    /// <summary>Gives the parts of an existing object the services they need, without a controller.</summary>
    public void InitUI(SceneObject uiObject) => InitUI(new CreateRequest(uiObject.Name), uiObject);

    protected override void OnCreated()
    {
        this.Inject();
        _ = ControllerTypes;
    }

    private static UiModel ItemModel(UiCollectionModel.UiData data, object? item, int index)
    {
        // Without a convert callback, or when it returns null, the item itself is the only init
        // parameter.
        var model = UiModel.Create(data.Controller, data.ControllerParamsConvertCallback?.Invoke(item) ?? [item])
            .Container(data.Container)
            .Name(data.NameCallback?.Invoke(item));
        model.Data.LoadCallback = controller => data.LoadItemCallback?.Invoke(controller, index, item);
        return model;
    }

    private IPromise CreateCollection<TP>(string prefab, IReadOnlyList<TP> items,
        LoadUICollectionWithoutControllerCallback<TP> configureCallback, Action? allCompleteCallback)
    {
        Dispatch(new UILoadEvent(UILoadEvent.LOADING_STARTED));
        // A template that can't be loaded still runs configureCallback, with a null view, so the
        // callback must expect one.
        return Promise.All(items.Select((item, index) => CreateWithoutController(prefab)
            .Then(view => configureCallback(view, new ItemData<TP>(index, item))))).Then(() =>
        {
            allCompleteCallback?.Invoke();
            Dispatch(new UILoadEvent(UILoadEvent.LOADING_FINISHED));
        });
    }

    /// <summary>A view that one screen has asked for must not appear in the next screen.</summary>
    private UICreateCanceledException? FindObstacle(UiModel.UiData data, SceneObject? screen)
    {
        // A given container decides alone: while it lives, the view is kept even if the screen has
        // gone. Without one, the screen that asked decides, except for OVERLAY, whose container
        // outlives screens.
        string gone;
        if (data.Container is { Alive: false }) gone = "Target container ''";
        else if (data.Container is null && data.ContainerType != ContainerType.OVERLAY && screen is { Alive: false }) gone = "Screen";
        else return null;
        // Dispatched here because a cancelled Create doesn't reach its own finished event. Each
        // call that finds an obstacle dispatches again, so callers must stop at the first.
        Dispatch(new UILoadEvent(UILoadEvent.LOADING_FINISHED));
        return new UICreateCanceledException($"{gone} destroyed at load item '{data.Controller.Name}' complete");
    }

    private SceneComponent? Place(SceneObject? view, UiModel.UiData data, Func<System.Exception?> findObstacle)
    {
        if (view == null) throw new InvalidOperationException($"No template for '{data.Controller.Name}'");
        try
        {
            // The controller may have changed the screen while it was bound.
            if (findObstacle() is { } obstacle) throw obstacle;
            if (data.Container is { } container) view.Transform.SetParent(container.Transform, false);
            // If a container is given as well, this moves the view on, so ContainerType has the
            // last word.
            if (data.ContainerType != ContainerType.NONE)
                _screenStructureManager.Require().AttachTo(data.ContainerType, view, ScreenStructureManager.DEFAULT_DEPTH);
        }
        catch
        {
            DestroyNow(view);
            throw;
        }
        if (data.Name != null) view.Name = data.Name;
        var controller = view.Get(data.Controller);
        // Runs with the view placed and named, and outside the try: an exception from the callback
        // leaves the view where it is.
        data.LoadCallback?.Invoke(controller);
        return controller;
    }

    private void InitUI(CreateRequest request, SceneObject view)
    {
        view.Name = view.Name.Replace("(Clone)", "");
        // Inactive parts are included, or they would lack their data source when they are shown
        // later.
        foreach (var part in view.AllInChildren<IResourceDataSourceProvider>(inactive: true)) part.DataSource = _resourceDataSource;
        foreach (var part in view.AllInChildren<ISoundDataSourceProvider>(inactive: true)) part.DataSource = _soundDataSource;
        // GetOrCreateComponent keeps repeated wiring of the same object from adding a second
        // component; the marker's settings are written again.
        foreach (var marker in view.AllInChildren<LocalizatorComponent>(inactive: true))
            marker.Object.GetOrCreateComponent<L10nComponent>().StringFormat = marker.StringFormat;
        view.GetOrCreateComponent<GameEventDispatcher>();
        foreach (var marker in view.AllInChildren<AdvancedAnimatorViewModel>(inactive: true))
            marker.Object.GetOrCreateComponent<AdvancedAnimator>().WaitAnimationNames = marker.WaitAnimationNames;
        // Comes last, so that the controller finds data sources, dispatcher and animators in place
        // while it is bound.
        if (request.ControllerType is { } type) AttachController(view, type, request.InitParams);
    }

    private void AttachController(SceneObject view, Type type, object?[] initParams)
    {
        // AttachChild is passed along so that Bind can attach controllers to child objects by this
        // same route. A class that the scan did not find gets a warning, not an exception.
        if (ControllerTypes.TryGetValue(type, out var binding)) binding.Bind(view, AttachChild, initParams);
        else _logger.Warn($"No controller for type '{type.Name}'");
    }

    private void AttachChild(SceneObject child, Type type)
    {
        // InitUI gives a dispatcher only to the root, so a child with a controller gets its own
        // here. It receives no init parameters.
        child.GetOrCreateComponent<GameEventDispatcher>();
        AttachController(child, type, []);
    }

    /// <summary>An item of a list with its index.</summary>
    public readonly record struct ItemData<T>(int Index, T Param);
}
