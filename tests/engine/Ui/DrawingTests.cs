/*
 * Renders interface pages through the fixture's Painter and checks pixels, batches, corner
 * positions and letter sizes, and also that steady frames allocate no memory. A test builds its
 * page from images, labels and layout groups, then Paint draws it under a name and leaves the
 * results in Painter. Interface positions count from the upper left, but Painter.At counts from
 * the lower left, hence the 720 - y in the checks. Text and RoundedSprite supply labels and a
 * picture for slicing, and Near compares colours.
 */
using System.Drawing;

namespace Engine.Tests;

public class DrawingTests : UiFixture
{
    [Fact]
    public void All_kinds_of_graphics_are_drawn()
    {
        // The background colour, which the checks at the end expect wherever nothing else is
        // drawn.
        Root.Object.Add<Image>().Color = new Rgba(0.07f, 0.075f, 0.09f);
        var panel = New<Image>("panel", Root, 30, 30, 600, 420);
        (panel.Sprite, panel.Kind, panel.Color) = (RoundedSprite(), ImageKind.Sliced, new Rgba(0.17f, 0.19f, 0.23f));
        var column = panel.Object.Add<Column>();
        (column.Padding, column.Gap, column.Expand) = (new Vector4(24), 10, Axes.Width);
        foreach (var size in new[] { 34f, 24, 18, 14, 11 }) Text(panel, $"Size {size}: The house is locked. Съешь же ещё", size);
        var wrapped = Text(panel, "Příliš žluťoučký kůň. Zażółć gęślą jaźń. Yağız şoför çabucak. Größe, Jungtürken, ¿Dónde está el niño? Çà et là, œuvre; coração. Glāžšķūņu rūķīši.", 20);
        var rich = Text(panel, "Outline and shadow over anything", 30);
        (rich.Font, rich.Outline, rich.Shadow) = (Font.Bold, 2, new Vector2(3, -4));
        rich.Color = new Rgba(0.95f, 0.85f, 0.5f);

        var ways = new[] { FillWay.Left, FillWay.Right, FillWay.Bottom, FillWay.Top, FillWay.Clockwise, FillWay.CounterClockwise };
        for (var i = 0; i < ways.Length; i++)
        {
            var filled = New<Image>(ways[i].ToString(), Root, 30 + i * 100, 480, 80, 80);
            (filled.Kind, filled.Fill, filled.FillAmount, filled.Color) = (ImageKind.Filled, ways[i], 0.7f, new Rgba(0.75f, 0.2f, 0.2f));
        }

        var list = New<Image>("list", Root, 680, 30, 260, 300);
        list.Color = new Rgba(0.12f, 0.13f, 0.16f);
        var content = New("content", list.Rectangle, 0, 0, 260, 0);
        var rows = content.Object.Add<Column>();
        (rows.Gap, rows.Expand) = (4, Axes.Width);
        // Gives the content its height from the rows: 12 * 40 + 11 * 4 = 524, which is more than
        // the 300 of the list and so leaves something to scroll.
        content.Object.Add<SizeFitter>().Fit = Axes.Height;
        for (var i = 0; i < 12; i++)
        {
            var row = New<Image>("row", content, 0, 0, 0, 40);
            row.Color = new Rgba(0.2f, 0.3f, 0.35f);
            row.Object.Add<LayoutElement>().PreferredHeight = 40;
            var label = New<PlainText>("label", row.Rectangle, 0, 0, 0, 0);
            label.Rectangle!.Stretch();
            (label.Text, label.Size, label.Align) = ($"Row {i}", 22, TextAnchor.MiddleCenter);
        }
        var scroll = list.Object.Add<ScrollView>();
        scroll.Content = content;
        // The content has a height of 0 until it is laid out. A frame must run before Vertical, a
        // share of the scrollable length, can mean anything.
        Host.Frame();
        scroll.Vertical = 0.5f;

        var turned = New<PlainText>("turned", Root, 980, 300, 260, 60);
        (turned.Text, turned.Size) = ("Turned and scaled", 28);
        turned.Transform.LocalEuler = new Vector3(0, 0, 20);
        turned.Transform.LocalScale = new Vector3(1.1f);

        var cut = New<PlainText>("cut", Root, 980, 40, 260, 90);
        (cut.Text, cut.Size, cut.Overflow) = ("A text that is much too long for the little room that it has been given here", 24, Overflow.Ellipsis);

        var dropdown = New<Image>("dropdown", Root, 680, 360, 260, 44);
        dropdown.Color = new Rgba(0.25f, 0.28f, 0.33f);
        var caption = New<PlainText>("caption", dropdown.Rectangle, 12, 0, 240, 44);
        caption.Size = 22;
        var drop = dropdown.Object.Add<Dropdown>();
        drop.Options.AddRange([new Option("Čeština"), new Option("Русский"), new Option("Türkçe"), new Option("Latviešu")]);
        (drop.Caption, drop.Value, drop.ItemHeight) = (caption, 1, 44);
        drop.Open();

        Paint("page");

        Assert.Empty(Complaints);
        // The panel's picture is one batch. All letters and plain surfaces are another, except for those that are clipped.
        Assert.InRange(Painter.Batches, 3, 8);
        // The panel is 600 wide with a padding of 24 on both sides, so the text has 552 to wrap
        // in.
        Assert.True(wrapped.Layout.Lines.Count >= 3);
        // The list is clipped: bright rows inside, background right below its edge.
        Assert.True(Near(new Rgba(0.2f, 0.3f, 0.35f), Painter.At(690, 720 - 325)) || Near(new Rgba(0.12f, 0.13f, 0.16f), Painter.At(690, 720 - 325)));
        Assert.True(Near(new Rgba(0.07f, 0.075f, 0.09f), Painter.At(690, 720 - 332)));
        // The first bar is filled to 70 percent from the left.
        Assert.True(Near(new Rgba(0.75f, 0.2f, 0.2f), Painter.At(30 + 54, 200)));
        Assert.True(Near(new Rgba(0.07f, 0.075f, 0.09f), Painter.At(30 + 58, 200)));
    }

    [Fact]
    public void A_fatal_message_lies_above_everything_and_survives_a_new_scene()
    {
        var done = 0;
        // Covers the whole screen on a canvas of very high order, above which the message still
        // has to appear.
        New<Image>("lock", NewCanvas("lock", null, 10000), 0, 0, 1280, 720);
        App.ShowFatal("The game could not start", "The server did not answer. Check your connection, then try again. Nothing of your progress is lost.", "Try again", () => done++);
        Frames(2);
        Paint("fatal");
        Hands.Click(Scenes.Find("Fatal/Panel/Button")!);
        Frames(3);
        Assert.Equal(1, done);
        Assert.Null(Scenes.Find("Fatal"));
    }

    [Fact]
    public void A_canvas_on_an_object_measures_in_millimetres_and_takes_no_hits()
    {
        var wall = new SceneObject("wall").Transform;
        (wall.Position, wall.Euler) = (new Vector3(5, 1, 2), new Vector3(0, 90, 0));
        var note = New("note", null, 0, 0, 400, 200);
        // The note keeps its local values and so takes over the place and the turn of the wall.
        note.SetParent(wall, false);
        note.Pivot = new Vector2(0.5f);
        note.Object.Add<Canvas>().Mode = CanvasMode.World;
        note.Object.Add<UiRaycaster>();
        note.Object.Add<Image>();
        Paint("world");
        // One rectangle of two triangles with three corners each.
        Assert.Equal(6, Painter.InScene.Count);
        // 400 x 200 units become 0.4 x 0.2 m. With the pivot in the middle, each corner is 0.1
        // from the centre in height and 0.2 in width. The wall is turned by 90 degrees, so the
        // width runs along Z and X stays at 5.
        Assert.All(Painter.InScene, corner => Assert.Equal((5, 0.1f, 0.2f), (MathF.Round(corner.X, 3), MathF.Round(MathF.Abs(corner.Y - 1), 3), MathF.Round(MathF.Abs(corner.Z - 2), 3))));
        Assert.Empty(UiInput.HitsAt(new Vector2(5, 1)));
    }

    [Fact]
    public void Letters_in_the_scene_are_made_in_the_size_in_which_they_are_seen()
    {
        var note = New("note", null, 0, 0, 400, 200);
        note.Object.Add<Canvas>().Mode = CanvasMode.World;
        var letter = New<PlainText>("letter", note, 0, 0, 400, 200);
        (letter.Text, letter.Size) = ("I", 165);
        var eye = new SceneObject("eye").Add<Camera>();
        eye.Main = true;
        // The letter is about 0.12 m high. From a metre away, a metre covers 624 pixels.
        foreach (var (distance, pixels) in new[] { (0.3f, 118f), (2, 37), (6, 12), (2, 37) })
        {
            eye.Transform.Position = new Vector3(0, 0, -distance);
            Paint("letter");
            Assert.InRange(Painter.LetterInScene, pixels * 0.95f, pixels * 1.7f);
        }
    }

    [Fact]
    public void Unchanged_frames_and_looking_around_allocate_nothing()
    {
        var rows = New("rows", Root, 0, 0, 600, 700);
        rows.Object.Add<Column>();
        for (var i = 0; i < 30; i++) Text(New<Image>("row", rows, 0, 0, 0, 20), $"Row {i}", 14).Object.Add<Button>();
        GestureHost.Add(new PanRecogniser { WithAll = true });
        GestureHost.Add(new TapRecogniser());
        Painter.Quiet = true;
        Painter.Off = false;
        // Lets layout, caches and code compiled at first use settle, so that the measurement sees
        // steady frames only.
        Frames(20);
        Assert.Equal(0, Garbage.Of(() => Frames(50)));

        // With the pointer captured, each movement goes to the recognisers as looking around, a
        // second path that must allocate nothing either.
        Pointer.Captured = true;
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 50; i++)
            {
                Hands.Look(new Vector2(1, 0));
                Host.Frame();
            }
        }));
    }

    /// <summary>
    /// The label starts with a size of 0 and relies on a layout group in the panel, if there is
    /// one, to give it room. Its text also serves as the object's name.
    /// </summary>
    private static PlainText Text(Image panel, string text, float size)
    {
        var label = New<PlainText>(text, panel.Rectangle, 0, 0, 0, 0);
        (label.Text, label.Size) = (text, size);
        return label;
    }

    /// <summary>
    /// Adds up the differences of the three channels and ignores alpha. The bound of 0.02 allows
    /// about 5 steps of 255 in total, enough for rounding.
    /// </summary>
    private static bool Near(Rgba wanted, Rgba real) =>
        MathF.Abs(wanted.R - real.R) + MathF.Abs(wanted.G - real.G) + MathF.Abs(wanted.B - real.B) < 0.02f;

    /// <summary>A white square with round corners of 16 pixels.</summary>
    private static Sprite RoundedSprite()
    {
        const int Size = 48, Radius = 16;
        var pixels = new byte[Size * Size * 4];
        for (var y = 0; y < Size; y++)
        {
            for (var x = 0; x < Size; x++)
            {
                // How far the pixel's centre lies outside the inner square that joins the centres
                // of the four corner circles, per axis and 0 within it. For x = 0 that is 15.5,
                // for x = 47 also 15.5, for x = 24 it is 0.
                var way = new Vector2(MathF.Max(0, MathF.Max(Radius - x - 0.5f, x + 0.5f - Size + Radius)), MathF.Max(0, MathF.Max(Radius - y - 0.5f, y + 0.5f - Size + Radius)));
                var i = (y * Size + x) * 4;
                // Transparent pixels are white too, so that filtering along the edge mixes in no
                // dark colour.
                pixels[i] = pixels[i + 1] = pixels[i + 2] = 255;
                // Alpha falls from 1 to 0 over one pixel around the radius, which smooths the
                // edge. Pixel (4, 4) is 16.26 away and gets 0.24, stored as 60. Pixel (0, 0) is
                // 21.9 away and gets 0.
                pixels[i + 3] = (byte)(Math.Clamp(Radius - way.Length() + 0.5f, 0, 1) * 255);
            }
        }
        // A border as wide as the radius keeps the corners whole when the picture is sliced. Only
        // the 16 pixels between them are stretched.
        return new Sprite(new Texture(Size, Size, pixels)) { Border = new Vector4(Radius) };
    }
}
