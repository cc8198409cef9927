/*
 * Checks how rectangles get their place from anchors, pivot, position and size, and how a canvas
 * fills the window. Rect builds an object under a parent, the test sets its layout values, and
 * Edges reads the resulting corners in world space. No test runs a frame between a change and its
 * check, so the values must be worked out on reading or on setting.
 */
using System.Drawing;

namespace Engine.Tests;

public class RectTransformTests : HostFixture
{
    // The rectangle stands inside a parent of 800 x 600, and its edges are measured from the middle of the parent.
    [Theory]
    [InlineData("0.5 0.5 0.5 0.5", "0.5 0.5", "10 20", "100 50", "-40 -5 60 45")]
    [InlineData("0.5 0.5 0.5 0.5", "0 1", "10 20", "100 50", "10 -30 110 20")]
    [InlineData("0 0 0 0", "0 0", "10 20", "100 50", "-390 -280 -290 -230")]
    [InlineData("1 1 1 1", "1 1", "-10 -20", "100 50", "290 230 390 280")]
    [InlineData("0 0 1 1", "0.5 0.5", "0 0", "0 0", "-400 -300 400 300")]
    [InlineData("0 0 1 1", "0 0", "5 6", "-20 -30", "-395 -294 385 276")]
    [InlineData("0 1 1 1", "0.5 1", "0 -10", "-40 60", "-380 230 380 290")]
    [InlineData("0.25 0.5 0.75 1", "0 0.5", "0 0", "0 0", "-200 0 200 300")]
    public void A_rectangle_follows_anchors_pivot_and_offsets(string anchors, string pivot, string position, string size, string wanted)
    {
        var parent = Rect("parent", null, new Vector2(800, 600));
        var child = Rect("child", parent, Vector2.Zero);
        // The four numbers are min x, min y, max x and max y, as fractions of the parent.
        var a = Numbers(anchors);
        (child.AnchorMin, child.AnchorMax) = (new Vector2(a[0], a[1]), new Vector2(a[2], a[3]));
        child.Pivot = new Vector2(Numbers(pivot)[0], Numbers(pivot)[1]);
        child.AnchoredPosition = new Vector2(Numbers(position)[0], Numbers(position)[1]);
        // The size is added to the span between the anchors. With anchors 0 to 1, pivot 0,
        // position 5 and size -20, the width is 800 - 20 = 780 and the left edge -400 + 5 = -395,
        // so the right edge is 385.
        child.SizeDelta = new Vector2(Numbers(size)[0], Numbers(size)[1]);

        Assert.Equal(Numbers(wanted), Edges(child));

        // Setting the offsets gives the same rectangle.
        var (min, max) = (child.OffsetMin, child.OffsetMax);
        // Spoils the rectangle first, so that the check below fails if setting the offsets does
        // nothing.
        child.SizeDelta = new Vector2(7);
        (child.OffsetMin, child.OffsetMax) = (min, max);
        Assert.Equal(Numbers(wanted), Edges(child));
        Assert.Equal(new Vector2(Numbers(position)[0], Numbers(position)[1]), child.AnchoredPosition);
    }

    [Fact]
    public void Changes_of_the_parent_are_seen_at_once()
    {
        var parent = Rect("parent", null, new Vector2(200, 100));
        var child = Rect("child", parent, Vector2.Zero);
        child.Stretch();
        // With anchors and pivot all at the top right, the leaf hangs in that corner of the child
        // and follows it.
        var leaf = Rect("leaf", child, new Vector2(10));
        (leaf.AnchorMin, leaf.AnchorMax, leaf.Pivot) = (Vector2.One, Vector2.One, Vector2.One);
        Assert.Equal([90, 40, 100, 50], Edges(leaf));
        parent.SizeDelta = new Vector2(400, 100);
        Assert.Equal([190, 40, 200, 50], Edges(leaf));
        // The child scales around its pivot in the middle: the corner (200, 50) goes to (400,
        // 100), and the leaf becomes 20 x 20.
        child.LocalScale = new Vector3(2, 2, 1);
        Assert.Equal([380, 80, 400, 100], Edges(leaf));
    }

    [Fact]
    public void A_local_position_is_another_way_to_write_the_anchored_one()
    {
        var parent = Rect("parent", null, new Vector2(200, 100));
        var child = Rect("child", parent, new Vector2(10));
        (child.AnchorMin, child.AnchorMax) = (Vector2.Zero, Vector2.Zero);
        child.AnchoredPosition = new Vector2(10, 10);
        // The anchor is the parent's lower left corner, (-100, -50) from its middle; adding (10,
        // 10) gives (-90, -40). The other way round, a local position of 0 is (100, 50) from that
        // anchor.
        Assert.Equal(new Vector3(-90, -40, 0), child.LocalPosition);
        child.LocalPosition = new Vector3(0, 0, 3);
        Assert.Equal(new Vector2(100, 50), child.AnchoredPosition);
        Assert.Equal(3, child.Position.Z);
    }

    [Fact]
    public void An_outermost_canvas_fills_the_window_in_pixels()
    {
        // The size of 5 has no effect while the canvas is outermost, but it must come back once
        // the canvas is nested.
        var canvas = Rect("canvas", null, new Vector2(5));
        canvas.Object.Add<CanvasScaler>().ReferenceResolution = new Vector2(1920, 1080);
        canvas.Object.Add<Canvas>();
        var corner = Rect("corner", canvas, new Vector2(30));
        (corner.AnchorMin, corner.AnchorMax, corner.Pivot) = (Vector2.One, Vector2.One, Vector2.One);

        var factor = canvas.Object.Get<Canvas>()!.ScaleFactor;
        Assert.Equal(1280 / 1920f, factor, 5);
        Assert.Equal(new SizeF(1920, 1080), canvas.Rect.Size);
        // The corner is 30 units wide, and 30 x 1280 / 1920 is 20 pixels.
        Assert.Equal([1260, 700, 1280, 720], Edges(corner));

        // Only the height changes, and the factor stays at 2/3 because it follows the width. The
        // canvas is then 1000 / (2/3) = 1500 units high.
        Display.Set(1280, 1000, 96);
        Assert.Equal([1260, 980, 1280, 1000], Edges(corner));
        Assert.Equal(1500, canvas.Rect.Height, 2);

        // A canvas inside another one is a rectangle like any other, and does not fill the window.
        var outer = Rect("outer", null, new Vector2(5));
        outer.Object.Add<Canvas>();
        canvas.SetParent(outer, false);
        Assert.Equal(new SizeF(5, 5), canvas.Rect.Size);
        Assert.Equal(Vector3.One, canvas.LocalScale);
        Assert.Equal(1, canvas.Object.Get<Canvas>()!.ScaleFactor);
    }

    [Fact]
    public void A_canvas_fills_the_window_wherever_it_stands_in_the_tree()
    {
        var prop = new SceneObject("prop").Transform;
        (prop.Position, prop.Euler, prop.LocalScale) = (new Vector3(5, 1, 3), new Vector3(0, 90, 0), new Vector3(2));
        var canvas = (RectTransform)new SceneObject("canvas", true).Transform;
        canvas.SetParent(prop, false);
        canvas.Object.Add<Canvas>();
        Assert.Equal([0, 0, 1280, 720], Edges(canvas));
        prop.Position = Vector3.Zero;
        Assert.Equal([0, 0, 1280, 720], Edges(canvas));
    }

    internal static RectTransform Rect(string name, RectTransform? parent, Vector2 size)
    {
        // The argument true gives the object a RectTransform, which the cast relies on.
        var rect = (RectTransform)new SceneObject(name, true).Transform;
        rect.SetParent(parent, false);
        rect.SizeDelta = size;
        return rect;
    }

    /// <summary>
    /// Returns left, bottom, right and top. Corner 0 is the lower left one and corner 2 the upper
    /// right one, which is enough for rectangles that are not turned.
    /// </summary>
    private static float[] Edges(RectTransform rect)
    {
        var corners = new Vector3[4];
        rect.Corners(corners);
        return [Round(corners[0].X), Round(corners[0].Y), Round(corners[2].X), Round(corners[2].Y)];
    }

    /// <summary>
    /// Two decimals hide the rounding errors of floats, so that the edges can be compared exactly.
    /// </summary>
    private static float Round(float f) => MathF.Round(f, 2);

    /// <summary>
    /// The invariant culture reads "0.5" alike on machines that write a decimal comma.
    /// </summary>
    private static float[] Numbers(string text) => [.. text.Split(' ').Select(part => float.Parse(part, System.Globalization.CultureInfo.InvariantCulture))];
}
