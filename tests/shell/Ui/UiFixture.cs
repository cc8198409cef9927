/*
 * Builds the surroundings that the interface tests share: a pointer, an overlay canvas with a
 * stretched container, the configured services and the loaded texts. The constructor creates the
 * scene objects first, then configures the container, and only then resolves services and loads
 * the empty screen. Derived tests resolve what they need through Get and let time pass with
 * Opened, AllClosed and Seconds, which run host frames until a condition holds.
 */
using Framework.Tests;

namespace Noxel.Tests.Shell.Ui;

/// <summary>Gives each test the game's services with the real content and English texts, on an empty screen and without a server.</summary>
public abstract class UiFixture : HostFixture
{
    protected UiFixture(DateTime? startTime = null) : base(startTime)
    {
        new SceneObject("Pointer").Add<PointerModule>();
        var overlay = new SceneObject("Overlay", true);
        overlay.Transform.SetParent(new SceneObject("ScreenStructure").Transform, false);
        overlay.Add<Canvas>().SortingOrder = 1;
        overlay.Add<CanvasScaler>();
        overlay.Add<UiRaycaster>();
        var container = new SceneObject("OverlayContainer", true);
        container.Transform.SetParent(overlay.Transform, false);
        ((RectTransform)container.Transform).Stretch();

        // The registry is reached through a static instance, so descriptors that an earlier test
        // put there have to go before the services are configured.
        DescriptorRegistry.Instance.Clear();
        IoCFilter.Configure(Container);
        var loader = Get<L10nLoader>();
        loader.Languages = [Lang.EN, Lang.RU];
        // Then gives the promise a value, so that Wait can return it together with the error,
        // which must be null.
        Assert.Null(Wait(loader.LoadEmbededLangs("Ui").Then(() => true)).Error);
        Get<ScreenManager>().LoadScreen<EmptyScreen>();
    }

    protected override string ContentFolder => "content";
    protected static DialogManager Dialogs => Get<DialogManager>();
    protected static L10nService Texts => Get<L10nService>();

    protected static T Get<T>() => AppContext.Resolve<T>();

    /// <summary>Runs until the dialog can be used.</summary>
    protected T Opened<T>() where T : SceneComponent
    {
        // A ready dialog isn't enough: while the input lock is in the scene, a click would not
        // reach it.
        Assert.True(Host.RunUntil(() => Dialogs.IsDialogReady(typeof(T)) && Scenes.Find("InputLockFog") is null, 5), $"{typeof(T).Name} did not open");
        return Dialogs.GetDialog<T>()!;
    }

    protected void AllClosed() => Assert.True(Host.RunUntil(() => !Dialogs.HasAnyDialog(), 5), "A dialog stayed open");

    /// <summary>What the label of that name shows.</summary>
    protected static string Text(SceneComponent view, string name) =>
        view.Object.RequireChildRecursive(name, true).Get<UILabel>()!.StyledText;

    protected void Seconds(float seconds)
    {
        // The end is measured on the real-time clock. The limit given to RunUntil is one second
        // longer, so the condition normally ends the run, not the limit.
        var end = Clock.RealTime + seconds;
        Host.RunUntil(() => Clock.RealTime >= end, seconds + 1);
    }

    /// <summary>A click with the mouse.</summary>
    protected void Click(SceneComponent view, string name)
    {
        Hands.Click(view.Object.RequireChildRecursive(name));
        Frames(2);
    }

    [UIController("EmptyScreen")]
    private sealed class EmptyScreen : SceneComponent;
}
