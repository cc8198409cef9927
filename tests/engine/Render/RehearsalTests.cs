namespace Engine.Tests;

public class RehearsalTests : HostFixture
{
    private readonly Rehearsal _rehearsal = new();

    [Fact]
    public void Each_kind_of_surface_is_drawn_once_without_and_once_with_the_flashlight()
    {
        Expect("Wall", new Material("plaster"));
        Expect("Floor", new Material("boards"));
        Expect("Window", new Material("pane", MaterialKind.Glass));
        Expect("Poster", new Material("print") { Main = new Texture(300, 512) });
        Assert.Equal(["Wall", "Wall lit", "Window", "Window lit", "Poster", "Poster lit"], Looks());
        Assert.True(_rehearsal.Done);
        Expect("Door", new Material("oak"));
        Assert.Empty(Looks());
    }

    [Fact]
    public void What_is_gone_before_its_turn_is_left_out()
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

    private List<string> Looks()
    {
        var looks = new List<string>();
        while (_rehearsal.Next() is { } view) looks.Add(view.Items.Single().Renderer.Name + (view.Flashlight < 0 ? "" : " lit"));
        return looks;
    }
}
