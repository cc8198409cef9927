/*
 * Provides the screen, the dialog types and the templates with which dialogs are tested. The
 * constructor loads the Stage and then subscribes to the dialog manager, whose opened and closed
 * events are collected as short texts in Events. Dialog types share the behaviour of TestDialog
 * and differ in template, animator, fog or attribute, so that each stands for one way of opening,
 * closing or failing. Tests wait with Opened and AllClosed, and compare snapshots from Everything
 * to find leftovers.
 */
namespace ZelkUI.Tests.Dialogs;

/// <summary>A screen with a button that opens dialogs, and dialogs of several kinds.</summary>
public abstract class DialogFixture : KitFixture
{
    /// <summary>
    /// The part that two animators share: the trigger Open leads from any state to open. There is
    /// no way to close here, so an animator that adds none ignores Close.
    /// </summary>
    private const string Opening = """
        <param name="Open" kind="trigger"/><param name="Close" kind="trigger"/>
        <state name="wait"/><state name="open"/><state name="close"/>
        <go from="*" to="open" when="Open"/>
        """;

    protected DialogFixture()
    {
        Stage = Screens.LoadScreen<Stage>();
        Dialogs = Listen();
    }

    protected DialogManager Dialogs { get; private set; }
    protected Stage Stage { get; private set; }

    /// <summary>The events of the dialog managers: "+Alert" when the dialog Alert was opened, "-Alert" when it was closed.</summary>
    protected List<string> Events { get; } = [];

    /// <summary>
    /// The three animators differ in how they answer Close: acDialog goes to its close state,
    /// acEndless knows the trigger but has no transition for it, and acNoClose has no parameters
    /// and starts open. The template pfFlat has no rectangles. In pfEscaped the Close button
    /// answers Enter and Escape, and Next is a dropdown instead of a plain button.
    /// </summary>
    protected override Dictionary<string, string> Content => new()
    {
        ["EmbededBackground/pfEmbededDialogBack"] = """<object name="Fog"><Rect/><Image color="#00000080"/></object>""",
        ["pfMovingFog"] = """<object name="MovingFog"><Rect/><Image color="#00000080"/><Animator controller="Embeded/acDialog"/></object>""",
        ["acDialog.animator.xml"] = $"""<animator start="wait">{Opening}<go from="*" to="close" when="Close"/></animator>""",
        ["acEndless.animator.xml"] = $"""<animator start="wait">{Opening}</animator>""",
        ["acNoClose.animator.xml"] = """<animator start="open"><state name="open"/></animator>""",
        ["pfFlat"] = """<object name="Flat"><object name="Next"/><object name="Close"/></object>""",
        ["pfPlain"] = View("Plain", ""),
        ["pfEscaped"] = """
            <object name="Escaped">
              <Rect size="600 400"/><Image/>
              <object name="Next"><Rect position="-100 0" size="100 50"/><Image/><Dropdown/></object>
              <object name="Close"><Rect position="100 0" size="100 50"/><Image/><Button answersEnter="true"/><EscapeKey/></object>
            </object>
            """,
        ["pfMoving"] = View("Moving", """<Animator controller="Embeded/acDialog"/><AdvancedAnimator/>"""),
        ["pfEndless"] = View("Endless", """<Animator controller="Embeded/acEndless"/><AdvancedAnimator/>"""),
        ["pfNoClose"] = View("NoClose", """<Animator controller="Embeded/acNoClose"/><AdvancedAnimator/>"""),
    };

    /// <summary>
    /// Replaces both properties, so tests must read Stage and Dialogs again after a change. Events
    /// is kept, and what the dialogs of the new screen report is added to it.
    /// </summary>
    protected void ChangeScreen()
    {
        Stage = Screens.LoadScreen<Stage>();
        Dialogs = Listen();
    }

    /// <summary>Runs until the dialog is open and nothing locks the input.</summary>
    protected T Opened<T>() where T : SceneComponent
    {
        Assert.True(Host.RunUntil(() => Dialogs.IsDialogReady(typeof(T)) && !Locked, 10), $"{typeof(T).Name} did not open");
        return Dialogs.GetDialog<T>()!;
    }

    protected void AllClosed() => Assert.True(Host.RunUntil(() => !Dialogs.HasAnyDialog() && !Locked, 10), "Not all dialogs closed");

    /// <summary>
    /// Looks the lock up in the scene anew at each call, so it can serve as a condition while
    /// frames run.
    /// </summary>
    protected bool Locked => Scenes.Find("InputLockFog") != null;

    /// <summary>Every object of the scene, active or not, with its components.</summary>
    protected static string[] Everything() =>
    [
        .. Scenes.FindAll<Transform>().Where(transform => transform.Parent is null)
            .SelectMany(root => root.Object.AllInChildren<SceneComponent>(inactive: true)).Select(component => component.ToString()).Order(),
    ];

    /// <summary>
    /// Builds the template of an ordinary dialog. The parts, such as an animator, go on the
    /// dialog's root object, beside its image.
    /// </summary>
    private static string View(string name, string parts) => $"""
        <object name="{name}">
          <Rect size="600 400"/>{parts}<Image/>
          <object name="Next"><Rect position="-100 0" size="100 50"/><Image/><Button/></object>
          <object name="Close"><Rect position="100 0" size="100 50"/><Image/><Button/></object>
        </object>
        """;

    /// <summary>
    /// Subscribes to the manager that the container gives now, so it has to run again after each
    /// change of screen.
    /// </summary>
    private DialogManager Listen()
    {
        var manager = Container.Resolve<DialogManager>();
        manager.AddListener<DialogEvent>(DialogEvent.OPENED, evt => Events.Add("+" + evt.DialogType.Name));
        manager.AddListener<DialogEvent>(DialogEvent.CLOSED, evt => Events.Add("-" + evt.DialogType.Name));
        return manager;
    }
}

/// <summary>
/// The screen behind the dialogs. Clicks counts what reaches its button, so tests can tell whether
/// a dialog or the lock held the input back.
/// </summary>
[UIController("Stage")]
public sealed class Stage : SceneComponent
{
    public int Clicks { get; set; }

    public SceneObject Button { get; private set; } = null!;

    [UICreated]
    private void Init()
    {
        // Fills the whole window, including the sides outside the reference area.
        Button = new SceneObject("StageButton", true);
        Button.Transform.SetParent(Object.InChildren<Canvas>()!.Transform, false);
        ((RectTransform)Button.Transform).Stretch();
        Button.Add<Image>();
        Button.Add<Button>().OnClick.Add(() => Clicks++);
    }
}

/// <summary>A dialog with a button that opens another one and one that closes it.</summary>
public abstract class TestDialog : SceneComponent
{
    /// <summary>
    /// The type that the Next button opens; null for a dialog from which no other is opened.
    /// </summary>
    private Type? _next;

    [UIObjectBinding("Next")] public SceneObject Next = null!;
    [UIObjectBinding("Close")] public SceneObject CloseButton = null!;

    /// <summary>
    /// Resolved at each use rather than kept, so a click goes to the manager of the moment.
    /// </summary>
    private static DialogManager Manager => AppContext.Resolve<DialogManager>();

    /// <summary>
    /// Expects one parameter, even if it is null, so callers have to pass an array with one
    /// element.
    /// </summary>
    [UICreated]
    private void Init(Type? next) => _next = next;

    /// <summary>
    /// The null in the array is the new dialog's own parameter: it gets no next dialog in turn.
    /// </summary>
    [UIOnClick("Next")]
    private void OnNext() => Manager.ShowModal(_next!, new object?[] { null });

    /// <summary>
    /// Passes the button, not the dialog, so the manager has to find the dialog that the object
    /// belongs to.
    /// </summary>
    [UIOnClick("Close")]
    private void OnClose() => Manager.Hide(CloseButton);
}

[UIController("pfPlain@embeded")]
public sealed class Plain : TestDialog;

/// <summary>A dialog that the Escape key closes.</summary>
[UIController("pfEscaped@embeded")]
public sealed class Escaped : TestDialog;

/// <summary>
/// Both the dialog and its fog have an animator with a close state, so closing takes time.
/// </summary>
[UIController("pfMoving@embeded"), UIDialogFog("pfMovingFog@embeded")]
public sealed class Moving : TestDialog;

/// <summary>
/// Its animator accepts Close but never leaves the open state, so no end of a closing animation can
/// be waited for.
/// </summary>
[UIController("pfEndless@embeded")]
public sealed class Endless : TestDialog;

[UIController("pfNoClose@embeded")]
public sealed class NoClose : TestDialog;

/// <summary>
/// Uses a working template, but the false means that it doesn't show itself: it stays off screen
/// until MarkComplete is called.
/// </summary>
[UIController("pfPlain@embeded"), UIDialog(false)]
public sealed class Parked : TestDialog;

/// <summary>
/// Content has no template of this name, so loading it fails.
/// </summary>
[UIController("pfNowhere@embeded")]
public sealed class Broken : TestDialog;

/// <summary>A dialog that isn't marked as a controller of the interface.</summary>
public sealed class Nameless : TestDialog;

/// <summary>A dialog whose template has no rectangle.</summary>
[UIController("pfFlat@embeded")]
public sealed class Flat : TestDialog;

/// <summary>
/// The dialog itself can be made, but Content has no template for its fog.
/// </summary>
[UIController("pfPlain@embeded"), UIDialogFog("pfNoFog@embeded")]
public sealed class Fogless : TestDialog;

/// <summary>
/// The fog's template exists but has no rectangle, so the fog fails only after it has been loaded.
/// </summary>
[UIController("pfPlain@embeded"), UIDialogFog("pfFlat@embeded")]
public sealed class FlatFog : TestDialog;
