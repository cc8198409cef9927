namespace ZelkUI.Screens.Service;

/// <summary>Shows one screen at a time. The services of the screen's scope live exactly as long as the screen.</summary>
public sealed class ScreenManager : GameEventDispatcher
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ScreenManager>();

    [Inject] private ScreenStructureManager _screenStructureManager = null!;

    public Type? CurrentScreenType { get; private set; }

    /// <summary>Returns null when the class is not an interface controller.</summary>
    public SceneComponent? LoadScreen(Type screenType, params object?[]? initParams)
    {
        if (CurrentScreenType != null) LeaveScreen();
        AppContext.Container!.EnterScope(ScopeType.SCREEN);
        SceneComponent? screen;
        try
        {
            screen = _screenStructureManager.CreateScreen(screenType, initParams);
        }
        catch
        {
            // Tidy up, or no other screen could be loaded after this one.
            _screenStructureManager.DestroyScreen();
            AppContext.Container.LeaveScope(ScopeType.SCREEN);
            throw;
        }
        CurrentScreenType = screenType;
        _logger.Info($"Start screen of type '{screenType.Name}'");
        Dispatch(new ScreenEvent(ScreenEvent.LOADED));
        return screen;
    }

    public T LoadScreen<T>(params object?[]? initParams) where T : SceneComponent => (T)LoadScreen(typeof(T), initParams)!;

    private void LeaveScreen()
    {
        Dispatch(new ScreenEvent(ScreenEvent.BEFORE_DESTROY));
        CurrentScreenType = null;
        _screenStructureManager.DestroyScreen();
        AppContext.Container!.LeaveScope(ScopeType.SCREEN);
        Dispatch(new ScreenEvent(ScreenEvent.DESTROYED));
    }
}
