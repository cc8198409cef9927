/*
 * Lays out rows, columns, grids, fitted panels and templates under a root canvas and compares the
 * resulting rectangles with sums done by hand. A change of a text, a size or a child only marks
 * the layout as dirty. The new sizes can be read after Host.Frame or RebuildNow, so one of them
 * stands before the checks. Place gives a child's rectangle as text, and the nested Label counts
 * how often it is marked and generated.
 */
namespace Engine.Tests;

public class LayoutTests : UiFixture
{
    // Three children that want 50 x 20, 100 x 40 and 30 x 30 stand in a box of 300 x 200 with a padding of 10 and a gap of 5.
    [Theory]
    [InlineData(typeof(Row), Axes.Both, Axes.None, TextAnchor.UpperLeft, "10 10 50 20, 65 10 100 40, 170 10 30 30")]
    [InlineData(typeof(Row), Axes.Both, Axes.None, TextAnchor.MiddleCenter, "55 90 50 20, 110 80 100 40, 215 85 30 30")]
    [InlineData(typeof(Row), Axes.Both, Axes.Height, TextAnchor.LowerRight, "100 10 50 180, 155 10 100 180, 260 10 30 180")]
    [InlineData(typeof(Row), Axes.Both, Axes.Both, TextAnchor.UpperLeft, "10 10 80 180, 95 10 130 180, 230 10 60 180")]
    [InlineData(typeof(Column), Axes.Both, Axes.None, TextAnchor.UpperRight, "240 10 50 20, 190 35 100 40, 260 80 30 30")]
    [InlineData(typeof(Column), Axes.Both, Axes.Width, TextAnchor.UpperLeft, "10 10 280 20, 10 35 280 40, 10 80 280 30")]
    [InlineData(typeof(Column), Axes.None, Axes.None, TextAnchor.UpperLeft, "10 10 70 60, 10 75 70 60, 10 140 70 60")]
    public void Children_are_placed_in_a_line(Type kind, Axes control, Axes expand, TextAnchor align, string wanted)
    {
        var box = New("box", Root, 0, 0, 300, 200);
        var group = (LineGroup)box.Object.Add(kind);
        (group.Padding, group.Gap, group.Control, group.Expand, group.ChildAlign) = (new Vector4(10), 5, control, expand, align);
        // The wanted sizes count only on the axes in Control. Without any, the children keep their
        // own 70 x 60, as the last set of data shows.
        Child(50, 20);
        // An inactive child takes up neither room nor a gap.
        New("hidden", box, 0, 0, 70, 60).Object.Active = false;
        Child(100, 40);
        Child(30, 30);
        Host.Frame();
        // Where Expand covers the width, the spare room is shared equally: 300 - 20 - 10 - 180 =
        // 90, so each of the three gets 30 more and 50, 100 and 30 become 80, 130 and 60.
        // Otherwise the line of 190 is aligned as a whole, in the centre from 10 + (280 - 190) / 2
        // = 55.
        Assert.Equal(wanted, string.Join(", ", box.Object.Children.Where(child => child.Active).Select(child => Place((RectTransform)child.Transform))));

        void Child(float width, float height)
        {
            var element = New<LayoutElement>("child", box, 0, 0, 70, 60);
            (element.PreferredWidth, element.PreferredHeight) = (width, height);
        }
    }

    [Fact]
    public void A_growing_child_takes_the_rest_of_the_row_and_no_more()
    {
        var box = New("box", Root, 0, 0, 300, 50);
        box.Object.Add<Row>().Gap = 10;
        var icon = New<LayoutElement>("icon", box, 0, 0, 0, 0);
        icon.PreferredWidth = 40;
        var label = New<PlainText>("label", box, 0, 0, 0, 0);
        label.Object.Add<LayoutElement>().Grow = 1;
        Host.Frame();
        // 300 less the icon's 40 and the gap of 10.
        Assert.Equal(250, label.Rectangle!.Size.X, 2);
        label.Text = "much longer than all the room that is left for it in this row";
        Host.Frame();
        // A growing child gets what is left even if its text wants more, so it can't push the row
        // beyond its box.
        Assert.Equal(250, label.Rectangle.Size.X, 2);
        box.SizeDelta = new Vector2(200, 50);
        Host.Frame();
        Assert.Equal(150, label.Rectangle.Size.X, 2);
    }

    [Fact]
    public void A_panel_grows_with_its_wrapped_text()
    {
        var panel = New("panel", Root, 0, 0, 200, 10);
        panel.Object.Add<Column>().Padding = new Vector4(5);
        panel.Object.Add<SizeFitter>().Fit = Axes.Height;
        var label = New<PlainText>("label", panel, 0, 0, 0, 0);
        label.Size = 20;
        label.Text = "short";
        Host.Frame();
        var line = Font.Regular.LineHeight * 20;
        Assert.Equal(10 + line, panel.Size.Y, 1);
        label.Text = "a text that needs some lines in so little room";
        // The text is longer now, but the size stays as it was until the next layout. RebuildNow
        // does that at once, without a frame.
        Assert.Equal(10 + line, panel.Size.Y, 1);
        panel.RebuildNow();
        Assert.Equal(10 + 3 * line, panel.Size.Y, 1);
        label.Object.Active = false;
        Host.Frame();
        // An inactive label counts for nothing, and only the padding of 5 above and below remains.
        Assert.Equal(10, panel.Size.Y, 1);
    }

    [Fact]
    public void A_grid_breaks_its_rows()
    {
        var box = New("box", Root, 0, 0, 250, 250);
        var grid = box.Object.Add<Grid>();
        (grid.CellSize, grid.Gap) = (new Vector2(80, 50), new Vector2(5));
        for (var i = 0; i < 4; i++) New("cell", box, 0, 0, 1, 1);
        Host.Frame();
        // Three cells and two gaps take 3 * 80 + 2 * 5 = 250, exactly the width of the box, so the
        // fourth cell is the first to break. Rounding that made the row seem too wide would show
        // here.
        Assert.Equal("0 55 80 50", Place((RectTransform)box.Object.Children[3].Transform));
        grid.Columns = 2;
        Host.Frame();
        Assert.Equal("85 55 80 50", Place((RectTransform)box.Object.Children[3].Transform));
    }

    [Theory]
    [InlineData(AspectMode.Inside, 2, "200 100")]
    [InlineData(AspectMode.Cover, 2, "600 300")]
    [InlineData(AspectMode.WidthFromHeight, 2, "100 50")]
    [InlineData(AspectMode.HeightFromWidth, 2, "40 20")]
    public void Proportions_are_kept(AspectMode mode, float ratio, string wanted)
    {
        // The ratio is width to height. Inside takes the largest 2:1 rectangle that fits into 200
        // x 300, and Cover the smallest that fills it. The other two modes ignore the box and keep
        // one side of the fitter's own 40 x 50.
        var box = New("box", Root, 0, 0, 200, 300);
        var fitter = New<AspectFitter>("video", box, 0, 0, 40, 50);
        (fitter.Mode, fitter.Ratio) = (mode, ratio);
        Host.Frame();
        var size = ((RectTransform)fitter.Transform).Size;
        Assert.Equal(wanted, $"{size.X:0} {size.Y:0}");
    }

    [Fact]
    public void A_label_notices_each_change_and_is_laid_out_once_a_frame()
    {
        var label = New<Label>("label", Root, 0, 0, 200, 50);
        Assert.Equal((1, 0), (label.Dirty, label.Generated));
        label.Text = "a";
        label.Text = "a";
        label.Size = 30;
        // One mark from the creation, one for the text and one for the size. Setting the same text
        // again adds none.
        Assert.Equal(3, label.Dirty);
        Host.Frame();
        Host.Frame();
        // Three marks lead to one generation in the first frame, and the second frame finds
        // nothing to do.
        Assert.Equal(1, label.Generated);
        label.Object.Active = false;
        label.Object.Active = true;
        // Switching off and on again marks the label once and not twice.
        Assert.Equal(4, label.Dirty);
        label.Text = "fail";
        // The exception from the label must end up as a complaint and not break out of the frame.
        Host.Frame();
        Assert.Contains("no mesh", Assert.Single(Complaints));
    }

    [Fact]
    public void Templates_hold_whole_panels()
    {
        Directory.CreateDirectory(ContentFolder);
        File.WriteAllText(Path.Combine(ContentFolder, "pfPanel.template.xml"), """
            <object name="pfPanel">
              <Rect anchors="0 0 1 1" pivot="0.5 0.5" position="0 0" size="-20 -20"/>
              <Image color="#FF0000FF" kind="sliced" border="4 4 4 4"/>
              <Column gap="4" control="both" expand="width" padding="1 2 3 4" childAlign="upperCenter"/>
              <object name="Title">
                <Rect anchors="0.5 0.5 0.5 0.5" pivot="0.5 0.5" position="0 0" size="10 10"/>
                <PlainText text="Über" font="Bold" size="30" align="middleCenter" overflow="ellipsis" takesHits="false"/>
              </object>
              <object name="Button">
                <Rect anchors="0.5 0.5 0.5 0.5" pivot="0.5 0.5" position="0 0" size="10 10"/>
                <Image/>
                <Button target="Button"><OnClick><call path="." component="Image" method="CrossFade"/></OnClick></Button>
              </object>
            </object>
            """);
        // The template was written while the host was running. The new host finds it when it
        // starts.
        Restart();
        var mistakes = ContentChecker.Run(ContentFolder);
        // The call on the button is the only mistake the checker may find. The panel can still be
        // created from the same template.
        Assert.Contains("CrossFade", Assert.Single(mistakes).Text);
        var panel = Assets.Get<Template>("pfPanel")!.Create();
        Assert.Equal(Font.Bold, panel.InChildren<PlainText>()!.Font);
        Assert.Equal(new Vector2(-20), ((RectTransform)panel.Transform).SizeDelta);
        Assert.Equal(TextAnchor.UpperCenter, panel.Get<Column>()!.ChildAlign);
    }

    /// <summary>
    /// Gives left, top, width and height, measured from the parent's upper left corner and rounded
    /// to one decimal. Y points upwards, so Bottom, the edge with the larger Y, is the one seen at
    /// the top. The invariant culture keeps the decimal point the same on every machine.
    /// </summary>
    private static string Place(RectTransform rect)
    {
        var parent = (RectTransform)rect.Parent!;
        var local = rect.LocalPosition;
        return FormattableString.Invariant($"{local.X + rect.Rect.Left - parent.Rect.Left:0.#} {parent.Rect.Bottom - local.Y - rect.Rect.Bottom:0.#} {rect.Size.X:0.#} {rect.Size.Y:0.#}");
    }

    private sealed class Label : StyledLabel
    {
        public int Dirty { get; private set; }
        public int Generated { get; private set; }

        protected override void SetLayoutDirty()
        {
            base.SetLayoutDirty();
            Dirty++;
        }

        protected override void GenerateTextMesh()
        {
            base.GenerateTextMesh();
            // Thrown before the count goes up, so a failed attempt doesn't pass as a generated
            // one.
            if (Text == "fail") throw new InvalidOperationException("no mesh");
            Generated++;
        }
    }
}
