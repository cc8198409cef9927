/*
 * Checks trigger contacts and falling bodies by stepping the host frame by frame. Make builds
 * boxes that carry a Listener, the Listeners write their enter, stay and exit calls into one
 * static list, and Expect compares that list and empties it. Order counts in the comparison: of
 * two things in contact, the one made first is told first.
 */
namespace Engine.Tests;

public class TriggerTests : HostFixture
{
    private static readonly List<string> _calls = [];

    /// <summary>
    /// The list is static so that the nested Listener can reach it, so it outlives a test and must
    /// be emptied before the next.
    /// </summary>
    public TriggerTests() => _calls.Clear();

    private sealed class Listener : SceneComponent
    {
        public bool DiesAtFirstContact { get; set; }

        protected override void OnTriggerEnter(Collider other)
        {
            _calls.Add($"{Name}+{other.Name}");
            if (DiesAtFirstContact) Destroy(Object);
        }

        protected override void OnTriggerStay(Collider other) => _calls.Add($"{Name}={other.Name}");
        protected override void OnTriggerExit(Collider other) => _calls.Add($"{Name}-{other.Name}");
    }

    [Fact]
    public void Both_sides_are_told_of_a_contact_from_enter_to_exit()
    {
        var zone = Make("zone", 0, trigger: true);
        var visitor = Make("visitor", 5);
        Host.Frame();
        Expect();

        // Neither side has a body here. Moving the transform alone must be enough to begin the
        // contact, and moving the zone away to end it.
        visitor.Transform.Position = Vector3.Zero;
        Host.Frame();
        Expect("zone+visitor", "visitor+zone");
        Host.Frame();
        Expect("zone=visitor", "visitor=zone");

        zone.Transform.Position = new Vector3(0, 0, 20);
        Host.Frame();
        Expect("zone-visitor", "visitor-zone");
    }

    [Fact]
    public void Solid_shapes_and_parts_of_one_body_make_no_contacts()
    {
        Make("wall", 0);
        Make("other wall", 0.2f);
        var carrier = new SceneObject("carrier");
        carrier.Transform.Position = new Vector3(0, 0, 50);
        carrier.Add<Body>().Kinematic = true;
        // The ear is a trigger and overlaps the foot, so only the body they share under the
        // carrier keeps them silent. At 50 they are far from the two walls.
        foreach (var part in new[] { Make("ear", 50, trigger: true), Make("foot", 50) }) part.Transform.SetParent(carrier.Transform, true);
        Frames(3);
        Expect();
    }

    [Fact]
    public void A_new_trigger_is_told_of_a_visitor_that_stands_in_it_but_not_of_walls()
    {
        Make("wall", 0);
        Make("visitor", 0, moves: true);
        Host.Frame();
        // The zone overlaps both, but the wall has no body and has not moved, so only the visitor
        // counts. The first frame's calls were not cleared, so the check below also covers it.
        Make("zone", 0, trigger: true);
        Host.Frame();
        Expect("visitor+zone", "zone+visitor");
    }

    [Fact]
    public void A_contact_waits_while_one_side_is_switched_off()
    {
        var zone = Make("zone", 0, trigger: true);
        var visitor = Make("visitor", 0, moves: true);
        Host.Frame();
        _calls.Clear();

        visitor.Active = false;
        Frames(2);
        Expect();
        // The pause gave no exit, so the contact goes on with a stay and not with a second enter.
        visitor.Active = true;
        Host.Frame();
        Expect("zone=visitor", "visitor=zone");

        visitor.Active = false;
        // Moved away while switched off, the visitor owes its exit in the first frame after its
        // return.
        visitor.Transform.Position = new Vector3(0, 0, 9);
        visitor.Active = true;
        Host.Frame();
        Expect("zone-visitor", "visitor-zone");
        zone.Active = false;
    }

    [Fact]
    public void Destruction_ends_a_contact_silently()
    {
        Make("zone", 0, trigger: true);
        var visitor = Make("visitor", 0, moves: true);
        Host.Frame();
        _calls.Clear();
        EngineObject.Destroy(visitor);
        Frames(2);
        Expect();
    }

    [Fact]
    public void No_contact_begins_while_physics_are_halted()
    {
        Make("zone", 0, trigger: true);
        Make("visitor", 0, moves: true);
        Physics.Held = true;
        Frames(3);
        Expect();
        Physics.Held = false;
        Host.Frame();
        Assert.Equal(2, _calls.Count);
    }

    [Fact]
    public void A_fast_bullet_ends_at_the_first_thing_in_its_way()
    {
        // The walls are made from far to near, so the order of making cannot give the right answer
        // by chance.
        for (var z = 30; z >= 10; z -= 10) Make($"wall {z}", z).Get<BoxCollider>()!.Size = new Vector3(4, 4, 0.1f);
        var bullet = Make("bullet", 0, trigger: true);
        bullet.Get<BoxCollider>()!.Size = new Vector3(0.05f);
        // Destroying the bullet inside its own enter call must keep walls 20 and 30 from hearing
        // of it. Wall 10 has been told by then.
        bullet.Get<Listener>()!.DiesAtFirstContact = true;
        var body = bullet.Add<Body>();
        body.Gravity = false;
        body.Continuous = true;
        body.AddForce(new Vector3(0, 0, 100_000));
        Frames(3);
        Assert.Equal(["wall 10+bullet", "bullet+wall 10"], _calls);
    }

    [Fact]
    public void A_dropped_thing_falls_onto_the_floor_and_stays()
    {
        var floor = Make("floor", 0);
        floor.Get<BoxCollider>()!.Size = new Vector3(10, 1, 10);
        floor.Layer = 12;
        // The player stands in the tool's way at 1.5. The tool must end below it, on the floor.
        var passer = Make("player", 0);
        passer.Layer = 11;
        passer.Transform.Position = new Vector3(0, 1.5f, 0);
        var tool = new SceneObject("tool");
        tool.Transform.Position = new Vector3(0, 4, 0);
        tool.Add<BoxCollider>().Size = new Vector3(0.3f);
        tool.Add<Body>().Mass = 0;
        Frames(150);
        // The floor's top is at 0.5 and half the tool is 0.15, so it rests at 0.65, even with a
        // mass of 0.
        Assert.InRange(tool.Transform.Position.Y, 0.63f, 0.66f);
        Frames(50);
        Assert.InRange(tool.Transform.Position.Y, 0.63f, 0.66f);

        // The floor ends at x = 5, so a tool that has come to rest must start to fall again.
        tool.Transform.Position = new Vector3(20, 4, 0);
        Frames(50);
        Assert.True(tool.Transform.Position.Y < 0);

        // A kinematic body stays where it is put, even in the air.
        tool.Get<Body>()!.Kinematic = true;
        tool.Transform.Position = new Vector3(1, 2, 3);
        Frames(10);
        Assert.Equal(new Vector3(1, 2, 3), tool.Transform.Position);
    }

    private static SceneObject Make(string name, float z, bool trigger = false, bool moves = false)
    {
        var o = new SceneObject(name);
        o.Transform.Position = new Vector3(0, 0, z);
        o.Add<BoxCollider>().IsTrigger = trigger;
        o.Add<Listener>();
        if (moves) o.Add<Body>().Kinematic = true;
        return o;
    }

    /// <summary>
    /// Called without arguments it demands silence since the last check.
    /// </summary>
    private static void Expect(params string[] calls)
    {
        Assert.Equal(calls, _calls);
        _calls.Clear();
    }
}
