/*
 * Checks how a view made from a template is joined to its controller class: members are filled,
 * inputs are connected to methods, and the method marked as created runs with the given
 * parameters. Form and its base class hold the working bindings, while NoChild, NoComponent and
 * NoTarget each ask for something the template lacks. All of them use the single template in
 * Content. Create waits for the view and returns its controller, and the tests then read its
 * members, its Calls list or the log.
 */
namespace ZelkUI.Tests.Binding;

public class PrefabBindingTests : KitFixture
{
    /// <summary>
    /// Two objects are called Icon: an active one inside Inner and, after it, an inactive one
    /// directly under the form. Face has an image but no button, and nothing is called Nothing; the
    /// error tests rely on both.
    /// </summary>
    protected override Dictionary<string, string> Content => new()
    {
        ["pfForm"] = """
            <object name="pfForm">
              <Rect size="400 400"/>
              <object name="Inner">
                <Rect size="50 50"/>
                <object name="Icon"><Rect/><Image color="#FF0000FF"/></object>
              </object>
              <object name="Icon" active="false"><Rect/><Image/></object>
              <object name="Ok"><Rect position="0 100" size="50 50"/><Image/><Button/></object>
              <object name="Face"><Rect position="0 -100" size="50 50"/><Image/></object>
              <object name="Name"><Rect size="1 1"/><InputField/></object>
              <object name="Title"><Rect size="1 1"/><PlainText text="Title"/></object>
              <object name="Choice"><Rect size="1 1"/><Dropdown/></object>
              <object name="Part"><Rect size="1 1"/></object>
            </object>
            """,
    };

    [Fact]
    public void Members_are_filled_from_the_view_before_the_created_method_runs()
    {
        var form = Create<Form>("hello");
        // Of the two objects with this name the first in the template is taken, even though it
        // lies deeper. The other one is only worth a warning.
        Assert.Equal("Inner", form.Icon.Parent!.Name);
        Assert.Same(form.Icon.Get<Image>(), form.IconImage);
        Assert.Contains("Warn: Prefab has different children with name='Icon' Prefab='pfForm'", LogLines.Texts);
        Assert.Same(form.Transform, form.Own);
        // The part's own created method has run before the form's: it set "part of ", to which the
        // form then added its parameter.
        Assert.Equal(("hello", "part of hello"), (form.Title.Text, form.Part.Text));
        Assert.Equal("hello", form.Object.InChildren<PlainText>()!.Text);
    }

    [Fact]
    public void Inputs_of_the_view_call_the_methods()
    {
        // Clicks need a screen and a view attached to it; the other tests do without both, since
        // they only read members.
        Screens.LoadScreen<Stage>();
        var form = Create<Form>("x");
        Structure.AttachToSafeArea(form.Object, 100);
        Host.Frame();
        Click(Child(form, "Ok"));
        Click(Child(form, "Face"));
        // A button that can't be used must not call its method, so the second click on Ok leaves
        // no entry.
        Child(form, "Ok").Get<Button>()!.Interactable = false;
        Click(Child(form, "Ok"));
        // Setting the text or the value from code calls the change methods just as user input
        // would.
        form.Input.Text = "Ann";
        var choice = Child(form, "Choice").Get<Dropdown>()!;
        choice.Options.AddRange([new Option("a"), new Option("b")]);
        choice.Value = 1;
        Assert.Equal(["ok", "face", "name Ann", "choice 1"], form.Calls);
    }

    [Theory]
    [InlineData(typeof(NoChild), "Child with name 'Nothing' not found at object 'pfForm (SceneObject)' for controller of type 'NoChild'")]
    [InlineData(typeof(NoComponent), "Not found component for child name='Face' and type='Button'  in prefab='pfForm' at controller='NoComponent' Bind=False")]
    [InlineData(typeof(NoTarget), "target not found = Nothing in prefab = pfForm")]
    public void A_missing_part_of_the_view_is_named_in_the_error(Type controller, string message)
    {
        // Roots is compared before and after, so a creation that fails halfway must not leave an
        // object in the scene.
        var roots = Roots;
        Assert.Equal(message, Wait(Ui.Create(UiModel.Create(controller))).Error!.Message);
        Assert.Equal(roots, Roots);
    }

    [Fact]
    public void Wrong_parameters_are_logged_and_the_view_is_made_all_the_same()
    {
        // With no parameter, or with a number in place of a string, the created method isn't run.
        // Text therefore stays null, but the view itself is returned.
        Assert.Null(Create<Form>().Text);
        Assert.Null(Create<Form>(5).Text);
        Assert.Contains("Error: Incorrect parameters count at init method call for object 'pfForm' with class 'Form'", LogLines.Texts);
        Assert.Contains("Error: Incorrect parameters type wait :System.String,  but get: System.Int32, ', prefab name 'pfForm@embeded'", LogLines.Texts);
    }

    private static SceneObject Child(SceneComponent view, string name) => view.Object.Children.First(child => child.Name == name);

    private T Create<T>(params object?[] parameters) where T : SceneComponent => Wait(Ui.Create<T>(UiModel.Create<T>(parameters))).Value!;

    /// <summary>
    /// Puts private members in a base class on purpose. Reflection on a derived type doesn't return
    /// private members of its base, so the binding has to look at the base type as well.
    /// </summary>
    private abstract class BaseForm : SceneComponent
    {
        [UIObjectBinding("Icon")] public SceneObject Icon { get; private set; } = null!;

        [UITextBinding("Name")] private TextBinding _input = null!;

        public TextBinding Input => _input;
        public List<string> Calls { get; } = [];

        [UIOnClick("Face")]
        private void OnFace() => Calls.Add("face");
    }

    [UIController("pfForm@embeded")]
    private sealed class Form : BaseForm
    {
        [UIComponentBinding("Icon")] public Image IconImage = null!;
        /// <summary>
        /// Without a name the binding takes the component from the view's own object.
        /// </summary>
        [UIComponentBinding] public RectTransform Own = null!;
        /// <summary>
        /// The true makes the child a controller of its own instead of looking for an existing
        /// component; the template's Part object has only a rectangle.
        /// </summary>
        [UIComponentBinding("Part", true)] public Part Part = null!;
        [UITextBinding("Title")] public TextBinding Title = null!;

        public string? Text { get; private set; }

        [UICreated]
        private void Init(string text)
        {
            // Title is already bound when this runs. Writing to it changes the label in the view.
            Text = Title.Text = text;
            Part.Text += text;
        }

        [UIOnClick("Ok")]
        private void OnOk() => Calls.Add("ok");

        /// <summary>
        /// Takes no argument, so it reads the new text through the binding, which must already hold
        /// it when the method is called.
        /// </summary>
        [UIOnChange("Name")]
        private void OnName() => Calls.Add("name " + Input.Text);

        [UIOnDropdown("Choice")]
        private void OnChoice(int index) => Calls.Add("choice " + index);
    }

    [UIController("Part")]
    private sealed class Part : SceneComponent
    {
        public string Text { get; set; } = "";

        [UICreated]
        private void Init() => Text = "part of ";
    }

    [UIController("pfForm@embeded")]
    private sealed class NoChild : SceneComponent
    {
        [UIObjectBinding("Nothing")] public SceneObject? Child;
    }

    [UIController("pfForm@embeded")]
    private sealed class NoComponent : SceneComponent
    {
        [UIComponentBinding("Face")] public Button? Button;
    }

    [UIController("pfForm@embeded")]
    private sealed class NoTarget : SceneComponent
    {
        [UIOnClick("Nothing")]
        private void OnClick()
        {
        }
    }

    [UIController("Screen")]
    private sealed class Stage : SceneComponent;
}
