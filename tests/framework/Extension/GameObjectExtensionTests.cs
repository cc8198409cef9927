/*
 * Tests the search, removal and component helpers for scene objects on one small tree. The
 * constructor builds root with Panel, which holds Button2 and Row with Button, and with the
 * inactive Hidden, which holds Inner. The similar button names and the extra level of Row separate
 * loose from strict matching, and direct children from deeper ones.
 */
namespace Framework.Tests.Extension;

public class GameObjectExtensionTests : HostFixture
{
    private readonly SceneObject _root = new("root");

    public GameObjectExtensionTests()
    {
        var panel = Child(_root, "Panel");
        Child(panel, "Button2");
        Child(Child(panel, "Row"), "Button");
        // Child returns Inner, so Parent is Hidden: the upper object is switched off, not Inner
        // itself.
        Child(Child(_root, "Hidden"), "Inner").Parent!.Active = false;
    }

    [Fact]
    public void Children_are_found_by_name_pattern_and_path()
    {
        Assert.Equal("Button", _root.GetChildRecursive("Button")!.Name);
        // Without strict, "Button" also fits "Button2", which comes first. Strict wants the exact
        // name and finds it below Row, although the path doesn't mention Row.
        Assert.Equal("Button2", _root.GetChildByPath("Panel/Button")!.Name);
        Assert.Equal("Button", _root.GetChildByPath("Panel/Button", strict: true)!.Name);
        Assert.Equal(["Button2", "Button"], _root.GetChildrenByPattern("^But+on").Select(o => o.Name));
        Assert.Equal(["Button2", "Button"], _root.GetChildrenByPath("Panel/But").Select(o => o.Name));
        Assert.Equal("root/Panel/Row/Button", _root.GetChildRecursive("Button")!.GetGameObjectPath());
        // A middle part without a match ends the search, though a Button exists further down.
        Assert.Null(_root.GetChildByPath("Panel/Nothing/Button"));
        Assert.Equal("child 'x' not found for object 'root'", Assert.Throws<NullReferenceException>(() => _root.RequireChildRecursive("x")).Message);
    }

    [Fact]
    public void Objects_below_an_inactive_one_are_found_only_on_request()
    {
        Assert.Null(_root.GetChildRecursive("Inner"));
        var inner = _root.GetChildRecursive("Inner", includeNotActive: true)!;
        Assert.False(_root.HasChildRecursive(inner));
        // A search that starts at an inactive object still finds its parts.
        Assert.Same(inner, inner.Parent!.GetChildRecursive("Inner"));
    }

    [Fact]
    public void Removed_children_are_gone_at_once_and_destroyed_later()
    {
        // Has to be fetched before the removal, after which the root no longer leads to it.
        var panel = _root.GetChildRecursive("Panel")!;
        _root.RemoveChildren();
        Assert.Empty(_root.Children);
        Assert.True(panel.Alive);
        Host.Frame();
        Assert.False(panel.Alive);
    }

    [Fact]
    public void Missing_components_are_added_or_reported_with_a_clear_message()
    {
        var part = _root.GetOrCreateComponent<Part>();
        Assert.Same(part, _root.GetOrCreateComponent(typeof(Part)));
        Assert.Equal($"component={typeof(Part).FullName} on object=Panel not found",
            Assert.Throws<NullReferenceException>(() => _root.Children[0].RequireComponent<Part>()).Message);
        // The root has a Part itself, but its own components don't count.
        Assert.Empty(_root.GetComponentsOnlyInChildren<Part>());
    }

    private static SceneObject Child(SceneObject parent, string name)
    {
        var child = new SceneObject(name);
        child.Transform.SetParent(parent.Transform, false);
        return child;
    }

    private sealed class Part : SceneComponent;
}
