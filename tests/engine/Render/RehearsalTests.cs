/*
 * Checks the rehearsal that shows each kind of surface once ahead of its use. Expect queues a
 * renderer with a given material, and each call of Next hands out one view to draw until it
 * returns null.
 */
namespace Engine.Tests;

public class RehearsalTests : HostFixture
{
    private readonly Rehearsal _rehearsal = new();

    [Fact]
    public void Each_kind_of_surface_is_drawn_once_and_lit_ones_also_with_the_flashlight()
    {
        Expect("Wall", new Material("plaster"));
        Expect("Floor", new Material("boards"));
        Expect("Window", new Material("pane", MaterialKind.Glass));
        Expect("Poster", new Material("print") { Main = new Texture(300, 512) });
        // The floor is missing because its material differs from the wall's only in name. The
        // poster's texture makes it a kind of its own, and glass gets no view with the flashlight.
        Assert.Equal(["Wall", "Wall lit", "Window", "Poster", "Poster lit"], Looks());
        Assert.True(_rehearsal.Done);
        Expect("Door", new Material("oak"));
        // Oak is the same kind as plaster, so a late renderer brings no new view.
        Assert.Empty(Looks());
    }

    [Fact]
    public void An_outline_is_rehearsed_before_the_player_looks_at_the_thing()
    {
        Expect("Door", new Material("oak"));
        Assert.Equal([MaterialKind.Lit, MaterialKind.Outline], _rehearsal.Next()!.Items.Single().Materials.Select(material => material.Kind));
    }

    [Fact]
    public void A_monitor_is_rehearsed_with_its_own_picture_and_with_that_of_a_camera()
    {
        var still = new Texture(480, 360) { Live = new RenderTexture(480, 360) };
        Expect("Monitor", new Material("glow", MaterialKind.Plain) { Main = still });
        var first = _rehearsal.Next()!;
        Assert.Same(still, first.Items.Single().Materials[0].Main);
        // Stands for the first view having been drawn. Its target can then serve as the camera
        // picture in the second view.
        first.Target!.Uploaded = new object();
        Assert.Same(first.Target, _rehearsal.Next()!.Items.Single().Materials[0].Main);
        Assert.Null(_rehearsal.Next());
        // The monitor's real live texture must stay untouched.
        Assert.Null(still.Live.Uploaded);
    }

    [Fact]
    public void A_renderer_destroyed_before_its_turn_is_left_out()
    {
        EngineObject.DestroyNow(Expect("Ghost", new Material("mist", MaterialKind.Glow)).Object);
        Assert.Empty(Looks());
        Assert.True(_rehearsal.Done);
    }

    private MeshRenderer Expect(string name, Material material)
    {
        var renderer = new SceneObject(name).Add<MeshRenderer>();
        (renderer.Mesh, renderer.Material) = (Mesh.Box(default, new(1)), material);
        _rehearsal.Expect(renderer);
        return renderer;
    }

    /// <summary>
    /// Empties the queue, and Single also checks that a view holds one thing. A negative flashlight
    /// index means that none is lit.
    /// </summary>
    private List<string> Looks()
    {
        var looks = new List<string>();
        while (_rehearsal.Next() is { } view) looks.Add(view.Items.Single().Renderer.Name + (view.Flashlight < 0 ? "" : " lit"));
        return looks;
    }
}
