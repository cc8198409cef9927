/*
 * Registers the managers of the user interface and builds those that need a place in the scene.
 * Six factories make a container object with a depth, attach it to an area of the screen through
 * ScreenStructureManager and add the manager to it as a component. OverlayManager goes onto an
 * object that the scene already has, and FindWorld only looks up what the screen has built. The
 * factories marked ScopeType.SCREEN serve one screen, while the overlay and video managers use the
 * default scope.
 */
namespace Noxel.Core.UI.IoC;

/// <summary>Screens, dialogs, overlays and notifications, each in its layer. A smaller depth is further in front.</summary>
public sealed class UIModule : IIoCModule
{
    private const string OverlayContainerName = "OverlayContainer";
    private const string DialogContainerName = "DialogContainer";
    private const int DialogContainerDepth = 10;
    private const string NotificationContainerName = "NotificationContainer";
    private const int NotificationContainerDepth = 1;
    /// <summary>
    /// Notifications and loot share depth 1, so the sorting orders of their canvases decide between
    /// them. The larger number is in front: video at 4000, then notifications at 900, then loot at
    /// 800.
    /// </summary>
    private const int NotificationOrder = 900;
    private const string LootContainerName = "LootContainer";
    private const int LootContainerDepth = 1;
    private const int LootOrder = 800;
    private const string TooltipContainerName = "ToolTipContainer";
    private const int TooltipContainerDepth = 4;
    private const string ScreenEffectContainerName = "ScreenEffectService";
    private const int ScreenEffectContainerDepth = 1005;
    private const string VideoContainerName = "VideoContainer";
    private const int VideoContainerDepth = 1003;
    private const int VideoOrder = 4000;

    /// <summary>
    /// Resolved at each use, so it is needed only when a factory runs. Configure can therefore
    /// register DropManager ahead of ScreenStructureManager, although the factory of the first uses
    /// the second.
    /// </summary>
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

    /// <summary>Null until the screen has built its world.</summary>
    private static NoxelWorld? FindWorld() => Screen.ScreenWorldViewContainer?.InChildren<NoxelWorld>(inactive: true);

    /// <summary>
    /// The scene must already hold an object with this name. If it doesn't, the factory throws with
    /// the name in the message, and no manager is created.
    /// </summary>
    private static OverlayManager CreateOverlayManager() =>
        (Scenes.Find(OverlayContainerName) ?? throw new InvalidOperationException($"The scene has no {OverlayContainerName}")).Add<OverlayManager>();

    private static DialogManager CreateDialogManager()
    {
        var container = CreateContainer(DialogContainerName, DialogContainerDepth);
        // The dialogs get no canvas of their own here, unlike loot and notifications, whose
        // sorting orders can thus lift them above a dialog.
        Screen.AttachToAspect21Screen(container, ScreenStructureManager.DEFAULT_DEPTH);
        return container.Add<DialogManager>();
    }

    private static NotificationManager CreateNotificationManager()
    {
        var container = CreateContainer(NotificationContainerName, NotificationContainerDepth);
        Screen.AttachToAspect21Screen(container, ScreenStructureManager.DEFAULT_DEPTH);
        AddCanvas(container, NotificationOrder);
        return container.Add<NotificationManager>();
    }

    private static DropManager CreateDropManager()
    {
        var container = CreateContainer(LootContainerName, LootContainerDepth);
        Screen.AttachToSafeArea(container, ScreenStructureManager.DEFAULT_DEPTH);
        // Above the dialogs, because buttons that the player gets fly to the counter in a dialog.
        AddCanvas(container, LootOrder);
        return container.Add<DropManager>();
    }

    private static ToolTipManager CreateToolTipManager()
    {
        var container = CreateContainer(TooltipContainerName, TooltipContainerDepth);
        Screen.AttachToFullScreen(container, ScreenStructureManager.DEFAULT_DEPTH);
        return container.Add<ToolTipManager>();
    }

    private static ScreenEffectService CreateScreenEffectManager()
    {
        var container = CreateContainer(ScreenEffectContainerName, ScreenEffectContainerDepth);
        var service = container.Add<ScreenEffectService>();
        // Init runs here before the container is attached to the screen, whereas VideoManager gets
        // its Init after that.
        service.Init();
        Screen.AttachToFullScreen(container, ScreenStructureManager.DEFAULT_DEPTH);
        return service;
    }

    private static VideoManager CreateVideoManager()
    {
        var container = CreateContainer(VideoContainerName, VideoContainerDepth);
        // One more than the depth that the other containers pass when they are attached.
        Screen.AttachToOverlay(container, ScreenStructureManager.DEFAULT_DEPTH + 1);
        AddCanvas(container, VideoOrder);
        var manager = container.Add<VideoManager>();
        // Comes last, when the container already has its place on the screen, its canvas and its
        // raycaster.
        manager.Init();
        return manager;
    }

    /// <summary>
    /// Gives the container a canvas with its own place in the drawing order. The order counts only
    /// while OverrideSorting is true, otherwise a nested canvas is sorted with its parent. It also
    /// needs a raycaster of its own, or the elements on it would get no clicks or touches.
    /// </summary>
    private static void AddCanvas(SceneObject container, int order)
    {
        var canvas = container.Add<Canvas>();
        (canvas.OverrideSorting, canvas.SortingOrder) = (true, order);
        container.Add<UiRaycaster>();
    }

    /// <summary>
    /// Makes the object but doesn't attach it, which is left to the caller. Its transform must be a
    /// RectTransform, or the cast below throws.
    /// </summary>
    private static SceneObject CreateContainer(string name, int depth)
    {
        var container = new SceneObject(name, true);
        container.Add<UIDepth>().Depth = depth;
        ((RectTransform)container.Transform).Stretch();
        return container;
    }
}
