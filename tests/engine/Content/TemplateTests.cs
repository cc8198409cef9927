/*
 * Writes templates as XML, makes copies with Create and compares the resulting objects with what
 * the files say. Template.Master is the one set of objects kept per template, outside any scene;
 * Create gives an independent copy that lives in the scene. Object paths in the XML start at the
 * root of the file they are written in, not at the component that holds them, and several tests
 * depend on this. Two tests watch the order of component calls through the static state of
 * Recorder, so they clear it before they begin.
 */
namespace Engine.Tests;

public class TemplateTests : ContentFixture
{
    [Fact]
    public void A_copy_has_what_the_file_says()
    {
        // Names may start with a small or a capital letter, as count and Label show. Parts lists
        // several paths parted by spaces, and "." means the root.
        Write(("World/pfDoor", """
            <object name="pfDoor" layer="10" tag="exit">
              <Transform position="1 2 3" rotation="0 90 0" scale="1 1 2"/>
              <Furniture count="4" Label="oak" weight="2.5" enabled="false" state="openOut" Offset="1 0 -1" color="#FF000080"
                         Handle="Leaf/Handle" Hinge="Leaf" Effect="World/pfSmoke" Parts="Leaf ." Other="."/>
              <object name="Leaf" active="false"><Hinge/><object name="Handle"/></object>
            </object>
            """), ("World/pfSmoke", """<object name="pfSmoke"/>"""));

        var door = Template("World/pfDoor").Create();
        var furniture = door.Get<Furniture>()!;

        Assert.Equal(("pfDoor(Clone)", 10, "exit"), (door.Name, door.Layer, door.Tag));
        Assert.Equal(new Vector3(1, 2, 3), door.Transform.Position);
        Assert.Equal(90, door.Transform.Euler.Y, 0.01f);
        Assert.Equal(new Vector3(1, 1, 2), door.Transform.LocalScale);
        Assert.Equal((4, "oak", 2.5f, DoorState.OPEN_OUT), (furniture.Count, furniture.Label, furniture.Weight, furniture.State));
        Assert.Equal(new Vector3(1, 0, -1), furniture.Offset);
        Assert.Equal("#FF000080", furniture.Color.ToString());
        // The cast is needed because Furniture hides this property with one of its own.
        Assert.False(((SceneComponent)furniture).Enabled);
        var leaf = door.Children[0];
        Assert.False(leaf.Active);
        Assert.Same(leaf.Children[0], furniture.Handle);
        Assert.Same(leaf.Get<Hinge>(), furniture.Hinge);
        Assert.Same(furniture, furniture.Other);
        Assert.Equal([leaf, door], furniture.Parts);
        // A reference to a template stays shared; objects within the template are replaced by
        // those of the copy.
        Assert.Same(Template("World/pfSmoke"), furniture.Effect);
        Assert.Empty(Complaints);
    }

    /// <summary>
    /// Null means the text is no value: "openout" fails because letter case counts, and "1" because
    /// numbers are not taken, though OPEN_OUT has the value 1.
    /// </summary>
    [Theory]
    [InlineData("florFixed", DoorState.FLOOR_FIXED)]
    [InlineData("floorFixed", DoorState.FLOOR_FIXED)]
    [InlineData("FLOOR_FIXED", DoorState.FLOOR_FIXED)]
    [InlineData("openOut", DoorState.OPEN_OUT)]
    [InlineData("none", DoorState.NONE)]
    [InlineData("openout", null)]
    [InlineData("1", null)]
    public void Enumeration_values_have_three_names(string text, DoorState? value) =>
        Assert.Equal(value, TextValue.Read(typeof(DoorState), text));

    [Fact]
    public void Each_copy_has_lists_maps_and_records_of_its_own()
    {
        Write(("pfChest", """
            <object name="pfChest">
              <Furniture>
                <Distances><item NextState="openOut" InteractDistance="6"/><item InteractDistance="3"/></Distances>
                <Names><item>a</item><item value="b"/></Names>
                <States><item key="pfKey" value="openOut"/></States>
                <Curve><key t="0" v="1"/><key t="2" v="5"/></Curve>
              </Furniture>
            </object>
            """));
        // Builds the master first, whose OnFieldsSet adds "built in" to its Names. A copy that
        // started from that list would have the entry twice after its own OnFieldsSet.
        _ = Template("pfChest").Master.Get<Furniture>();
        var first = Template("pfChest").Create().Get<Furniture>()!;
        // The first copy is spoilt before the second is made, so a list, record or map shared
        // through the template would show up below.
        first.Names.Clear();
        first.Distances[0].InteractDistance = 99;
        first.States.Clear();

        var second = Template("pfChest").Create().Get<Furniture>()!;

        Assert.Equal(["a", "b", "built in"], second.Names);
        // The second item names no state and keeps the enumeration's default, NONE.
        Assert.Equal([(DoorState.OPEN_OUT, 6f), (DoorState.NONE, 3f)], second.Distances.Select(d => (d.NextState, d.InteractDistance)));
        Assert.Equal(DoorState.OPEN_OUT, second.States["pfKey"]);
        // Halfway between the keys (0, 1) and (2, 5) the curve gives 3.
        Assert.Equal(3, second.Curve.At(1), 0.001f);
    }

    [Fact]
    public void Events_call_methods_with_a_text_a_value_or_nothing()
    {
        Write(("pfPanel", """
            <object name="pfPanel">
              <Furniture>
                <OnShown><call component="Furniture" method="Hear" text="hello"/><call path="Side" component="Furniture" method="Hear"/></OnShown>
                <OnCounted><call component="Furniture" method="Hear"/><call component="Furniture" method="Hear" text="counted"/></OnCounted>
              </Furniture>
              <object name="Side"><Furniture/></object>
            </object>
            """));
        var panel = Template("pfPanel").Create();
        var furniture = panel.Get<Furniture>()!;

        furniture.OnShown.Raise();
        furniture.OnCounted.Raise(7);

        // A call with a text passes that text, even when the event brings a value: "counted"
        // arrives instead of 7. Without a text the raised value is passed, giving "number 7", and
        // an event without a value calls the method that takes nothing.
        Assert.Equal(["hello", "number 7", "counted"], furniture.Heard);
        Assert.Equal(["nothing"], panel.Children[0].Get<Furniture>()!.Heard);
    }

    [Fact]
    public void A_template_can_call_methods_when_an_object_is_shown_or_hidden()
    {
        // The calls have no path and so mean the root, where Furniture sits, not the Panel that
        // holds the events.
        Write(("pfTrap", """
            <object name="pfTrap">
              <Furniture/>
              <object name="Panel" active="false">
                <ShownHidden>
                  <OnShown><call component="Furniture" method="Hear" text="shown"/></OnShown>
                  <OnHidden><call component="Furniture" method="Hear" text="hidden"/></OnHidden>
                </ShownHidden>
              </object>
            </object>
            """));
        var trap = Template("pfTrap").Create();
        trap.Children[0].Active = true;
        trap.Children[0].Active = false;
        // Exactly two entries: creating the panel in its inactive state must not count as hiding
        // it.
        Assert.Equal(["shown", "hidden"], trap.Get<Furniture>()!.Heard);
    }

    [Fact]
    public void Interface_parts_are_written_like_all_others()
    {
        Write(("pfDialog", """
            <object name="pfDialog">
              <Rect anchors="0 0 1 1" size="-20 -40" pivot="0 1" position="5 6"/>
              <object name="Yes">
                <Rect size="100 20" scale="2 2 1"/><Image color="#FF0000"/>
                <Button enabled="true"><OnClick><call path="." component="Furniture" method="Hear" text="yes"/></OnClick></Button>
              </object>
              <Furniture/>
            </object>
            """));
        var dialog = Template("pfDialog").Create();
        // A Rect element makes the object's transform a RectTransform. Its four anchor numbers are
        // the lower corner followed by the upper one.
        var rect = Assert.IsType<RectTransform>(dialog.Transform);
        Assert.Equal((Vector2.Zero, Vector2.One, new Vector2(-20, -40)), (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta));
        Assert.Equal((new Vector2(0, 1), new Vector2(5, 6)), (rect.Pivot, rect.AnchoredPosition));
        // The button sits on "Yes", yet its path "." reaches the Furniture on the dialog's root.
        dialog.Children[0].Get<Button>()!.OnClick.Raise();
        Assert.Equal(["yes"], dialog.Get<Furniture>()!.Heard);
        Assert.Empty(Complaints);
    }

    [Fact]
    public void A_used_template_can_be_changed_in_place()
    {
        // The inner elements of <use> change the used root, and each <at> changes, renames or
        // removes an object below it. A path in <at> starts at the used root, but Handle="Frame"
        // inside it starts at pfDoor.
        Write(("pfLock", """
            <object name="pfLock" layer="3">
              <Furniture Handle="Body" weight="1"/>
              <object name="Body"><Furniture weight="5" count="2"/><object name="Glow"/></object>
              <object name="Old"/>
            </object>
            """), ("pfDoor", """
            <object name="pfDoor">
              <object name="Frame"/>
              <use template="pfLock" name="Lock">
                <Transform position="0 1 0"/>
                <at path="Body" name="Core"><Furniture weight="6" Handle="Frame"/><Hinge/><object name="Key"/></at>
                <at path="Old" remove="true"/>
              </use>
            </object>
            """));
        var door = Template("pfDoor").Create();
        var @lock = door.Children[1];
        var core = @lock.Children[0];

        // The layer isn't given in <use>, so it stays 3 from pfLock.
        Assert.Equal(("Lock", 3), (@lock.Name, @lock.Layer));
        Assert.Equal(new Vector3(0, 1, 0), @lock.Transform.LocalPosition);
        Assert.Equal(["Core"], @lock.Children.Select(o => o.Name));
        // Added children come after those already there.
        Assert.Equal(["Glow", "Key"], core.Children.Select(o => o.Name));
        // Paths in the used file start at its own root and keep their meaning.
        Assert.Same(core, @lock.Get<Furniture>()!.Handle);
        // This Handle was written in pfDoor, so it leads to the door's Frame.
        Assert.Same(door.Children[0], core.Get<Furniture>()!.Handle);
        // The change merges with the existing Furniture: weight becomes 6, while count keeps its
        // 2.
        Assert.Equal((6f, 2), (core.Get<Furniture>()!.Weight, core.Get<Furniture>()!.Count));
        Assert.NotNull(core.Get<Hinge>());
        Assert.Empty(Complaints);
    }

    [Fact]
    public void A_template_can_be_another_one_with_changes()
    {
        Write(("pfTrap", """<object name="pfTrap"><Furniture weight="2" Handle="Jaw"/><object name="Jaw"/></object>"""),
            ("pfBigTrap", """<use template="pfTrap" name="pfBigTrap"><Furniture weight="9"/><at path="Jaw" layer="4"/></use>"""));
        var trap = Template("pfBigTrap").Create();
        Assert.Equal(("pfBigTrap(Clone)", 9f, 4), (trap.Name, trap.Get<Furniture>()!.Weight, trap.Children[0].Layer));
        // The Handle written in pfTrap must lead to the Jaw of this copy.
        Assert.Same(trap.Children[0], trap.Get<Furniture>()!.Handle);
    }

    [Fact]
    public void A_needed_component_is_there_once_and_takes_its_fields()
    {
        Write(("pfWindow", """<object name="pfWindow"><Shutter/><Hinge enabled="false"/></object>"""));
        var window = Template("pfWindow").Create();
        // Shutter needs a Hinge, which is therefore added before it. The <Hinge> element that
        // follows must set the fields of that one instead of adding a second.
        Assert.Equal([typeof(Transform), typeof(Hinge), typeof(Shutter)], window.GetAll<SceneComponent>().Select(c => c.GetType()));
        Assert.False(window.Get<Hinge>()!.Enabled);
    }

    [Fact]
    public void A_template_may_write_trigger_for_IsTrigger()
    {
        Write(("pfArea", """<object name="pfArea"><BoxCollider trigger="true" size="1 2 3"/></object>"""));
        var collider = Template("pfArea").Create().Get<BoxCollider>()!;
        Assert.Equal((true, new Vector3(1, 2, 3)), (collider.IsTrigger, collider.Size));
        Assert.Empty(Complaints);
    }

    [Fact]
    public void All_of_a_copy_is_awake_when_Create_returns()
    {
        Recorder.Calls.Clear();
        Write(("pfPair", """<object name="a"><Recorder/><object name="b"><Recorder/></object></object>"""));
        var parent = new SceneObject("parent").Transform;
        parent.Position = new Vector3(1, 0, 0);
        var template = Template("pfPair");
        // Reading Master builds it. Only the fields call may happen then, because a master never
        // wakes in a scene.
        _ = template.Master;
        Assert.Equal(["a.fields", "b.fields"], Recorder.Calls);

        Recorder.Calls.Clear();
        var copy = template.Create(parent);
        // Each stage runs through all objects before the next begins. The replacements allow
        // either name for the root in the first two stages; by the time it is enabled it must be
        // called a(Clone).
        Assert.Equal(["a.fields", "b.fields", "a.created", "b.created", "a(Clone).enabled", "b.enabled"], Recorder.Calls.Select(c => c.Replace("a(Clone).fields", "a.fields").Replace("a(Clone).created", "a.created")));
        Assert.Equal(new Vector3(1, 0, 0), copy.Transform.Position);

        // Without a parent, b must be findable as a root of the scene.
        copy.Children[0].Transform.SetParent(null, true);
        Assert.NotNull(Scenes.Find("b"));
    }

    [Fact]
    public void The_objects_of_a_template_can_be_read_and_are_in_no_scene()
    {
        Write(("pfRat", """<object name="pfRat"><object name="Body"><Furniture/></object></object>"""));
        var master = Template("pfRat").Master;

        // Of finds the template from any depth, here from a child. The namespace is written out
        // because the fixture's method Template hides the type's name.
        Assert.Same(Template("pfRat"), Engine.Template.Of(master.Children[0]));
        Assert.Null(Scenes.FindFirst<Furniture>());
        Assert.Null(Scenes.Find("pfRat"));
        Assert.False(master.ActiveInScene);

        Restart();
        // The variable still holds the object, so this relies on the engine's own ==, which treats
        // a destroyed object as null.
        Assert.True(master == null);
    }

    [Fact]
    public void A_scene_is_complete_before_any_component_in_it_wakes()
    {
        Recorder.Calls.Clear();
        // The menu points to an object further down in the file, so paths can be resolved only
        // once the whole scene is read.
        Write(("Scenes/Main.scene.xml", """
            <scene>
              <object name="menu"><Recorder/><Furniture Handle="_app_/Child"/></object>
              <use template="pfLamp" name="lamp"/>
              <object name="_app_"><Recorder/><object name="Child"/></object>
            </scene>
            """), ("pfLamp", """<object name="pfLamp"/>"""));
        SceneObject? seen = null;
        // Looks for the later object while components are being created and keeps the first one
        // found.
        Recorder.During = (recorder, call) => seen ??= call == "created" ? Scenes.Find("_app_/Child") : null;
        Scenes.Load("Main");
        // The scene is loaded within the next frame, not by the call to Load.
        Host.Frame();
        // The hook is static and would otherwise run in later tests too.
        Recorder.During = null;

        Assert.NotNull(seen);
        Assert.Same(seen, Scenes.FindFirst<Furniture>()!.Handle);
        Assert.Equal(["menu.fields", "_app_.fields", "menu.created", "_app_.created", "menu.enabled", "_app_.enabled"], Recorder.Calls.Take(6));
        Assert.NotNull(Scenes.Find("lamp"));
    }

    [Fact]
    public void The_nodes_of_a_model_become_objects_that_paths_reach_and_clips_move()
    {
        // Must come before Write, whose restart makes the host aware of the files. The part after
        // # in a path names a clip or a node inside the model.
        ModelFile.WriteDoor(Path.Combine(ContentFolder, "Embeded/World/mdDoor.glb"));
        Write(("Embeded/Materials/mtWood.material.xml", "<material/>"), ("Embeded/ac.animator.xml", """<animator><state name="a" clip="World/mdDoor#open"/></animator>"""),
            ("pfDoor", """
            <object name="pfDoor" model="World/mdDoor">
              <Furniture Handle="Frame/Leaf/Handle"/><Animator controller="ac"/>
              <at path="Frame/Leaf"><Hinge/><MeshRenderer LightmapIndex="2"/></at>
            </object>
            """), ("pfLeaf", """<object name="Leaf" model="World/mdDoor#Leaf"><Transform position="5 0 0"/></object>"""));
        var door = Template("pfDoor").Create();
        var leaf = door.Children[0].Children[0];

        var renderer = leaf.Get<MeshRenderer>()!;
        Assert.Equal(("mtWood", 2, 3), (renderer.Material!.Name, renderer.LightmapIndex, renderer.Mesh!.Vertices.Length));
        // The leaf has no offset of its own; the metre of height comes from its parent, Frame.
        Assert.Equal(new Vector3(0, 1, 0), leaf.Transform.Position);
        Assert.NotNull(leaf.Get<Hinge>());
        Assert.Same(leaf.Children[0], door.Get<Furniture>()!.Handle);
        Frames(50);
        // After 50 frames the one-second clip has reached its last key. The file holds minus 90
        // degrees there, and the engine shows 90, so reading a model turns the direction of
        // rotation round.
        Assert.Equal(90, leaf.Transform.LocalEuler.Y, 0.01f);

        var single = Template("pfLeaf").Create();
        // With #Leaf the node itself becomes the template's root, and the Transform element sets
        // its place.
        Assert.Equal(5, single.Transform.Position.X);
        Assert.Same(renderer.Mesh, single.Get<MeshRenderer>()!.Mesh);
        Assert.Empty(Complaints);
    }
}
