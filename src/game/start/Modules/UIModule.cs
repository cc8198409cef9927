namespace Noxel.Core.UI.IoC;

/// <summary>Screens, dialogs, overlays and notifications, each in its layer. A smaller depth is further in front.</summary>
public sealed class UIModule : IIoCModule
{
    private const string OVERLAY_CONTAINER_NAME = "OverlayContainer";
    private const string DIALOG_CONTAINER_NAME = "DialogContainer";
    private const int DIALOG_CONTAINER_DEPTH = 10;
    private const string NOTIFICATION_CONTAINER_NAME = "NotificationContainer";
    private const int NOTIFICATION_CONTAINER_DEPTH = 1;
    private const int NOTIFICATION_ORDER = 900;
    private const string LOOT_CONTAINER_NAME = "LootContainer";
    private const int LOOT_CONTAINER_DEPTH = 1;
    private const int LOOT_ORDER = 800;
    private const string TOOLTIP_CONTAINER_NAME = "ToolTipContainer";
    private const int TOOLTIP_CONTAINER_DEPTH = 4;
    private const string SCREEN_EFFECT_CONTAINER_NAME = "ScreenEffectService";
    private const int SCREEN_EFFECT_CONTAINER_DEPTH = 1005;
    private const string VIDEO_CONTAINER_NAME = "VideoContainer";
    private const int VIDEO_CONTAINER_DEPTH = 1003;
    private const int VIDEO_ORDER = 4000;

    private static ScreenStructureManager Screen => AppContext.Resolve<ScreenStructureManager>();

    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<OverlayManager>(CreateOverlayManager);
        container.RegisterSingleton<PreloaderProgressService>();
        container.RegisterSingleton<ForecastLoadService>();
        container.RegisterSingleton<ScreenManager>();
        container.RegisterSingleton<DialogService>();
        container.RegisterSingleton<NotificationService>();
        container.RegisterSingleton<DropManager>(CreateDropManager, null, ScopeType.SCREEN);
        container.RegisterSingleton<ErrorService>();
        container.RegisterSingleton<ScreenStructureManager>();
        container.RegisterSingleton<DialogManager>(CreateDialogManager, null, ScopeType.SCREEN);
        container.RegisterSingleton<ToolTipManager>(CreateToolTipManager, null, ScopeType.SCREEN);
        container.RegisterSingleton<ScreenEffectService>(CreateScreenEffectManager, null, ScopeType.SCREEN);
        container.RegisterSingleton<NoxelWorld>(FindWorld, null, ScopeType.SCREEN);
        container.RegisterSingleton<NotificationManager>(CreateNotificationManager, null, ScopeType.SCREEN);
        container.RegisterSingleton<VideoManager>(CreateVideoManager);
    }

    /// <summary>None until the screen has built one.</summary>
    private static NoxelWorld? FindWorld() => Screen.ScreenWorldViewContainer?.InChildren<NoxelWorld>(inactive: true);

    private static OverlayManager CreateOverlayManager() =>
        (Scenes.Find(OVERLAY_CONTAINER_NAME) ?? throw new InvalidOperationException($"The scene has no {OVERLAY_CONTAINER_NAME}")).Add<OverlayManager>();

    private static DialogManager CreateDialogManager()
    {
        var container = CreateContainer(DIALOG_CONTAINER_NAME, DIALOG_CONTAINER_DEPTH);
        Screen.AttachToAspect21Screen(container, ScreenStructureManager.DEFAULT_DEPTH);
        return container.Add<DialogManager>();
    }

    private static NotificationManager CreateNotificationManager()
    {
        var container = CreateContainer(NOTIFICATION_CONTAINER_NAME, NOTIFICATION_CONTAINER_DEPTH);
        Screen.AttachToAspect21Screen(container, ScreenStructureManager.DEFAULT_DEPTH);
        AddCanvas(container, NOTIFICATION_ORDER);
        return container.Add<NotificationManager>();
    }

    private static DropManager CreateDropManager()
    {
        var container = CreateContainer(LOOT_CONTAINER_NAME, LOOT_CONTAINER_DEPTH);
        Screen.AttachToSafeArea(container, ScreenStructureManager.DEFAULT_DEPTH);
        // Above the dialogs, which count what flies in.
        AddCanvas(container, LOOT_ORDER);
        return container.Add<DropManager>();
    }

    private static ToolTipManager CreateToolTipManager()
    {
        var container = CreateContainer(TOOLTIP_CONTAINER_NAME, TOOLTIP_CONTAINER_DEPTH);
        Screen.AttachToFullScreen(container, ScreenStructureManager.DEFAULT_DEPTH);
        return container.Add<ToolTipManager>();
    }

    private static ScreenEffectService CreateScreenEffectManager()
    {
        var container = CreateContainer(SCREEN_EFFECT_CONTAINER_NAME, SCREEN_EFFECT_CONTAINER_DEPTH);
        var service = container.Add<ScreenEffectService>();
        service.Init();
        Screen.AttachToFullScreen(container, ScreenStructureManager.DEFAULT_DEPTH);
        return service;
    }

    private static VideoManager CreateVideoManager()
    {
        var container = CreateContainer(VIDEO_CONTAINER_NAME, VIDEO_CONTAINER_DEPTH);
        Screen.AttachToOverlay(container, ScreenStructureManager.DEFAULT_DEPTH + 1);
        AddCanvas(container, VIDEO_ORDER);
        var manager = container.Add<VideoManager>();
        manager.Init();
        return manager;
    }

    private static void AddCanvas(SceneObject container, int order)
    {
        var canvas = container.Add<Canvas>();
        (canvas.OverrideSorting, canvas.SortingOrder) = (true, order);
        container.Add<UiRaycaster>();
    }

    private static SceneObject CreateContainer(string name, int depth)
    {
        var container = new SceneObject(name, true);
        container.Add<UIDepth>().Depth = depth;
        ((RectTransform)container.Transform).Stretch();
        return container;
    }
}
