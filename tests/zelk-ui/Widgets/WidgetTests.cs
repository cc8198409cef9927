/*
 * Checks the select, the joystick and the row aligner on one small page that is written inline as
 * markup. Content supplies the page, and the constructor creates it and runs a frame before any
 * test body starts. Each test finds its widget by type and reaches the parts by child index, so
 * the order of objects in the markup matters.
 */
namespace ZelkUI.Tests.Widgets;

public class WidgetTests : KitFixture
{
    private readonly SceneObject _page;

    public WidgetTests()
    {
        _page = Assets.Get<Template>("Embeded/pfPage")!.Create();
        Frames(1);
    }

    /// <summary>
    /// The tests depend on these numbers and this order: Left, Text and Right are children 0, 1 and
    /// 2 of the select, the stick is 200 wide, and the row's third child starts inactive.
    /// </summary>
    protected override Dictionary<string, string> Content => new()
    {
        ["pfPage"] = """
            <object name="Page">
              <Rect/><Canvas/><UiRaycaster/>
              <object name="Select"><Rect/><HorizontalSelect leftButton="Select/Left" rightButton="Select/Right" currentText="Select/Text">
                  <Values><item>A</item><item>B</item><item>C</item></Values></HorizontalSelect>
                <object name="Left"><Rect position="-400 0"/><Image/><Button/></object>
                <object name="Text"><Rect/><UILabel takesHits="false"/></object>
                <object name="Right"><Rect position="400 0"/><Image/><Button/></object>
              </object>
              <object name="Stick"><Rect position="0 -200" size="200 200"/><Image/><Joystick background="Stick" handle="Stick/Handle"/>
                <object name="Handle"><Rect/><Image takesHits="false"/></object></object>
              <object name="Row"><Rect/><Row/><Aligner/><object name="1"><Rect/></object><object name="2"><Rect/></object><object name="3" active="false"><Rect/></object></object>
            </object>
            """,
    };

    [Fact]
    public void A_select_steps_between_its_ends()
    {
        var select = _page.InChildren<HorizontalSelect>()!;
        var (left, right) = (select.Object.Children[0], select.Object.Children[2]);
        var changes = 0;
        select.OnChanged.Add(() => changes++);
        // The select starts at its first value, so Left is disabled and the click changes nothing.
        Click(left);
        Assert.Equal(("A", 0, false), (select.Value, changes, left.Get<Button>()!.Interactable));
        Click(right);
        Assert.Equal(("B", 1, "B"), (select.Value, changes, select.Object.InChildren<UILabel>()!.Text));
        select.Index = 2;
        Assert.Equal(("C", 2, false), (select.Value, changes, right.Get<Button>()!.Interactable));

        // C is also in the new list, so it stays chosen without a change being reported; it is now
        // first of two, which enables Right again.
        select.Values = ["C", "D"];
        Assert.Equal(("C", 2, true), (select.Value, changes, right.Get<Button>()!.Interactable));
        // C is missing here, so the select falls back to E and reports a third change. With one
        // value left, index 1 is out of bounds below.
        select.Values = ["E"];
        Assert.Equal(("E", 3), (select.Value, changes));
        Assert.Equal("Set current value error. Attempt to set invalid value=X", Assert.Throws<ArgumentException>(() => select.Value = "X").Message);
        Assert.Equal("Index out of bounds. index=1", Assert.Throws<ArgumentException>(() => select.Index = 1).Message);
        Assert.Equal("No values to set.", Assert.Throws<ArgumentException>(() => select.Values = []).Message);
    }

    [Fact]
    public void A_joystick_reports_its_direction_at_each_step_while_it_is_pushed()
    {
        var stick = _page.InChildren<Joystick>()!;
        var heard = new List<Vector3>();
        stick.OnJoystick.Add(heard.Add);
        // The stick's middle on screen: its offset of -200 from the page's centre at (640, 360)
        // gives y = 160.
        var centre = new Vector2(640, 160);
        Hands.MoveTo(centre);
        Hands.Press(Key.MouseLeft);
        Frames(2);
        Assert.Empty(heard);
        // The pointer goes twice as far from the middle as the joystick's handle can.
        Hands.MoveTo(centre + new Vector2(0, 200));
        Frames(1);
        // A push of 200 is cut to a direction of length 1, and the handle stops at 100, half the
        // stick's size.
        Assert.Equal([Vector3.UnitY], heard);
        Assert.Equal(new Vector2(0, 100), ((RectTransform)stick.Object.Children[0].Transform).AnchoredPosition);
        Hands.Release(Key.MouseLeft);
        Frames(3);
        Assert.Equal(Vector3.Zero, stick.Direction);
        // Still one report after three more frames, so neither the release nor the resting stick
        // adds another.
        Assert.Single(heard);
    }

    [Fact]
    public void A_row_is_aligned_by_the_number_of_its_visible_children()
    {
        var row = _page.InChildren<Row>()!;
        Assert.Equal(TextAnchor.UpperCenter, row.ChildAlign);
        // Two visible children are centred, three start at the left. Refresh is called so that the
        // aligner counts again after the change.
        row.Object.Children[2].Active = true;
        row.Object.Get<Aligner>()!.Refresh();
        Assert.Equal(TextAnchor.UpperLeft, row.ChildAlign);
    }
}
