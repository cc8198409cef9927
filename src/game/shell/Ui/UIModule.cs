/*
 * Registers the services of the interface with the container. Two managers need factories because
 * they are components and have to sit on a scene object: OverlayManager goes on one that the scene
 * already holds, DialogManager on one built here. The dialog factory resolves
 * ScreenStructureManager through AppContext, so the container must be in place there before the
 * first DialogManager is made.
 */
using Engine;
using IoC.Api;
using IoC.Scope;
using Noxel.Core.UI.Dialog;
using Noxel.Core.UI.Overlay.Service;
using Noxel.Core.UI.Service;
using ZelkUI.Dialog.Service;
using ZelkUI.Screens.Service;
using ZelkUI.Screens.Ui;

namespace Noxel.Core.UI.IoC;

/// <summary>Screens, dialogs, overlays and notifications, each in its layer. A smaller depth is further in front.</summary>
public sealed class UIModule : IIoCModule
{
    private const string OVERLAY_CONTAINER_NAME = "OverlayContainer";
    private const string DIALOG_CONTAINER_NAME = "DialogContainer";
    private const int DIALOG_CONTAINER_DEPTH = 10;

    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<OverlayManager>(CreateOverlayManager);
        container.RegisterSingleton<PreloaderProgressService>();
        container.RegisterSingleton<ForecastLoadService>();
        container.RegisterSingleton<ScreenManager>();
        container.RegisterSingleton<DialogService>();
        container.RegisterSingleton<ErrorService>();
        container.RegisterSingleton<ScreenStructureManager>();
        // Bound to the screen scope, unlike the registrations above, which name no scope.
        container.RegisterSingleton<DialogManager>(CreateDialogManager, null, ScopeType.SCREEN);
    }

    /// <summary>
    /// Fails with the container's name when the scene lacks it, instead of with a null reference
    /// later.
    /// </summary>
    private static OverlayManager CreateOverlayManager() =>
        (Scenes.Find(OVERLAY_CONTAINER_NAME) ?? throw new InvalidOperationException($"The scene has no {OVERLAY_CONTAINER_NAME}")).Add<OverlayManager>();

    private static DialogManager CreateDialogManager()
    {
        var container = CreateContainer(DIALOG_CONTAINER_NAME, DIALOG_CONTAINER_DEPTH);
        AppContext.Resolve<ScreenStructureManager>().AttachToAspect21Screen(container, ScreenStructureManager.DEFAULT_DEPTH);
        return container.Add<DialogManager>();
    }

    private static SceneObject CreateContainer(string name, int depth)
    {
        // The cast below needs this object to have a RectTransform; with another transform it
        // would throw.
        var container = new SceneObject(name, true);
        container.Add<UIDepth>().Depth = depth;
        ((RectTransform)container.Transform).Stretch();
        return container;
    }
}
