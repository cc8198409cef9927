namespace ZelkUI.IoC;

/// <summary>Registers the services for views, screens and dialogs, for programs that don't do it themselves.</summary>
public sealed class ZelkUIModule : IIoCModule
{
    public const string DIALOG_CONTAINER_NAME = "DialogContainer";
    public const int DIALOG_CONTAINER_DEPTH = 4;

    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<ScreenStructureManager>();
        container.RegisterSingleton<UIService>();
        container.RegisterSingleton<ScreenManager>();
        container.RegisterSingleton<DialogManager>(CreateDialogManager, null, ScopeType.SCREEN);
    }

    private static DialogManager CreateDialogManager()
    {
        var holder = new SceneObject(DIALOG_CONTAINER_NAME, true);
        holder.Add<UIDepth>().Depth = DIALOG_CONTAINER_DEPTH;
        ((RectTransform)holder.Transform).Stretch();
        var manager = holder.Add<DialogManager>();
        AppContext.Resolve<ScreenStructureManager>().AttachToAspect21Screen(holder, ScreenStructureManager.DEFAULT_DEPTH);
        return manager;
    }
}
