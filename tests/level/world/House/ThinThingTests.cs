/*
 * Places tools in the house and tries to take them as a player would, by view and key, and checks
 * how tools look and lie. Tools that are moved by hand get a parent and a position first, and
 * those that must settle are then put into ground mode and given frames to come to rest. Actor
 * aims and presses, and ToolService tells what is in the hand. The tests with many places drop the
 * tool after each attempt, so that the next one starts with empty hands.
 */
namespace Noxel.Tests.Level.World.House;

/// <summary>Lets a player who doesn't aim well take thin and small tools in the house.</summary>
public sealed class ThinThingTests : QuietNightFixture
{
    private const float DegreesOff = 3;

    /// <summary>
    /// The position in this list decides in which part of the house a tool is tried and in which
    /// direction the player misses it.
    /// </summary>
    private static readonly string[] _thin =
    [
        "pfFireiron", "pfNailPuller", "pfLockerKey", "pfCellKey", "pfExitKey", "pfScrewdriver", "pfFuse", "pfPliers", "pfHandSaw", "pfLighter",
    ];

    private readonly RayHit[] _side = new RayHit[1];

    private static ToolService Tools => Get<ToolService>();

    [Fact]
    public void Thin_tools_are_taken_at_the_first_try_by_a_player_who_looks_slightly_past_them()
    {
        // Closed furniture would hide the places in it, so it is opened before the places are
        // chosen.
        foreach (var cupboard in House.GetControllers<SelectableStateObjectController>())
            if (cupboard is { ObjectType: WorldObjectType.LOCKER or WorldObjectType.FRIDGE, ObjectState: ObjectState.CLOSE })
                cupboard.MoveToNextState();
        var places = House.SpawnControllers.FindAll(place => place.IsTagEqual("SpawnOpen") && !place.Occupied);
        var missed = new List<string>();
        for (var i = 0; i < _thin.Length; i++)
        {
            var tool = House.GetToolById(_thin[i], onlyActive: false)!.Object;
            var length = tool.Get<BoxCollider>()!.Size.X;
            // Spreads the tools over the house. With 40 places and 10 tools, the tool at index 3
            // starts its search at place 12 and takes the first where its length is free in eight
            // directions. First throws if none follows.
            var place = places.Skip(i * places.Count / _thin.Length).First(place => HasRoom(place.Transform.Position, length)).Transform;
            // Each tool is missed in another direction, a tenth of a turn further on. Index 0
            // slips to the right, as the sine is 0 and the cosine 1.
            var (up, right) = MathF.SinCos(i * MathF.Tau / _thin.Length);
            tool.Transform.SetParent(House.InteractGameObjectsContainer.Transform, true);
            (tool.Transform.Position, tool.Transform.Rotation) = (place.Position + new Vector3(0, 0.1f, 0), place.Rotation);
            tool.RequireComponent<IToolController>().SetGroundMode();
            Run.Frames(60);
            Take(place.Name, right, up);
            // Once more from the place where the tool falls.
            Tools.DropAll();
            Run.Frames(60);
            // The signs are turned, so the second attempt misses the tool on the opposite side.
            Take("the floor", -right, -up);
            Tools.DropAll();

            void Take(string where, float right, float up)
            {
                Actor.LookAt(tool);
                Actor.Slip(right * DegreesOff, up * DegreesOff);
                // Read before the key is pressed, since taking the tool changes the selection. It
                // serves the message alone.
                var seen = Get<SelectService>().Selected?.Target.Name;
                Actor.Strike(Key.E);
                if (Tools.Tool?.Target != tool) missed.Add($"{tool.Name} on {where}: {seen}");
            }
        }
        Assert.True(missed.Count == 0, string.Join("\n", missed));
    }

    /// <summary>The player stands in front of the drawer and always looks at its middle, wherever the tool lies in it.</summary>
    [Fact]
    public void The_key_that_opens_a_drawer_then_takes_the_tool_in_it_and_does_not_shut_the_drawer()
    {
        var key = House.GetToolById("pfCellKey", onlyActive: false)!.Object;
        // Other tools are switched off, so that the key is the one tool that can be taken.
        foreach (var other in House.GetControllers<DefaultToolObjectController>()) other.Object.Active = other.Object == key;
        var missed = new List<string>();
        foreach (var place in House.SpawnControllers)
        {
            if (place.Object.InParents<StateObjectController>() is not { ObjectType: WorldObjectType.LOCKER or WorldObjectType.FRIDGE } cupboard) continue;
            // The lock is lifted directly, because this test is about what the presses do after
            // that and not about the right tool.
            if (cupboard is StateInteractObjectController { BlockedTool: true } locked) locked.BlockedTool = false;
            // Several places can be in one cupboard, and the round before has left it open. It
            // must be closed again for the first press to mean opening.
            if (cupboard.ObjectState != ObjectState.CLOSE) cupboard.MoveToNextState();
            Run.Frames(100);
            // As a child of the place, the key moves along when the drawer slides out.
            key.Transform.SetParent(place.Transform, true);
            (key.Transform.Position, key.Transform.Rotation) = (place.Transform.Position + new Vector3(0, 0.02f, 0), place.Transform.Rotation);
            Assert.True(Nav.Nearest(cupboard.Transform.Position + cupboard.Transform.Forward * 1.1f, 1, new NavFilter { Agent = "Humanoid" }, out var floor));
            // Aimed once, while the cupboard is closed. Both presses use this view, so the second
            // one has to find the key without new aim.
            Actor.Face(floor, cupboard.Object.InChildren<Collider>()!.Bounds.Center);
            Actor.Strike(Key.E);
            Run.Frames(100);
            // The first press may open the cupboard but must not take the key at the same time.
            if (cupboard.ObjectState != ObjectState.OPEN || Tools.Tool != null) missed.Add($"{cupboard.ObjectId} did not open");
            Actor.Strike(Key.E);
            Run.Frames(10);
            // The second press must take the key and leave the cupboard open.
            if (cupboard.ObjectState != ObjectState.OPEN || Tools.Tool?.Target != key) missed.Add($"{place.Name} in {cupboard.ObjectId}");
            Tools.DropAll();
        }
        Assert.True(missed.Count == 0, string.Join("\n", missed));
    }

    [Fact]
    public void Tools_twinkle_until_they_are_taken()
    {
        var key = House.GetToolById("pfCellKey", onlyActive: false)!.Object;
        var star = key.GetChildByPattern("Star", includeNotActive: true)!;
        var sizes = new List<float>();
        // Takes 30 samples, 5 frames apart, so the star has 150 frames to get both very small and
        // nearly full size.
        for (var i = 0; i < 30; i++)
        {
            sizes.Add(star.Transform.LocalScale.X);
            Run.Frames(5);
        }
        Assert.True(sizes.Min() < 0.01f && sizes.Max() > 0.9f, string.Join(' ', sizes));
        Tools.Take(key.RequireComponent<IToolController>());
        Assert.False(star.ActiveInScene);
    }

    [Theory]
    [InlineData(0.012f, -4.9f, 3.3f, -12, -6.1f)]                // the bathroom's mat
    [InlineData(0.008f, -10.75f, 0, -6, -11.6f)]                 // the hall's runner
    public void Tools_lie_on_carpets_and_do_not_sink_into_them(float thick, float x, float floor, float z, float beside)
    {
        var tool = House.GetToolById("pfDarkBook", onlyActive: false)!.Object;
        tool.Transform.SetParent(House.InteractGameObjectsContainer.Transform, true);
        // The tool's own height is in both values and cancels out, which leaves the thickness of
        // the carpet. For 0.012, a difference from 0.007 to 0.017 passes.
        Assert.Equal(thick, LieAt(x) - LieAt(beside), 0.005f);

        // Lets the tool fall from 0.1 above the floor and gives it 100 frames to rest. Only x
        // differs between the two calls, so both points are on the same line across the carpet's
        // edge.
        float LieAt(float x)
        {
            (tool.Transform.Position, tool.Transform.Rotation) = (new Vector3(x, floor + 0.1f, z), Quaternion.Identity);
            tool.RequireComponent<IToolController>().SetGroundMode();
            Run.Frames(100);
            return tool.Transform.Position.Y;
        }
    }

    [Fact]
    public void Tools_dropped_at_the_top_of_the_stairs_do_not_lie_in_the_banister_post()
    {
        var post = new Vector3(-10.1f, 3.3f, -4.2f);
        // The player stands about 0.3 m before the post and faces it, so the tools are dropped
        // close to it.
        Assert.True(Nav.Nearest(post - new Vector3(0, 0, 0.3f), 0.3f, new NavFilter { Agent = "Humanoid" }, out var floor));
        Actor.Face(floor, post);
        string[] dropped = ["pfPliers", "pfHammer", "pfScrewdriver"];
        // The three are taken one after the other and then dropped by one call, so they also have
        // to find room beside each other.
        foreach (var tool in dropped) Tools.Take(House.GetToolById(tool, onlyActive: false)!.Object.RequireComponent<IToolController>());
        Tools.DropAll();
        Run.Frames(100);
        foreach (var tool in dropped)
        {
            var lies = House.GetToolById(tool, onlyActive: false)!.Transform.Position;
            // The tools must have stayed on the upper floor and not gone down the stairs.
            Assert.Equal(post.Y, lies.Y, 0.1f);
            // The height is set to that of the post, so the 0.25 m are measured across the floor.
            Assert.True(Vector3.Distance(lies with { Y = post.Y }, post) > 0.25f, $"{tool} lies at {lies}");
        }
    }

    /// <summary>Whether a tool of this length fits there. A poker, for example, is too long for a drawer.</summary>
    private bool HasRoom(Vector3 place, float length) => Enumerable.Range(0, 8).All(turn =>
        Physics.Ray(place + new Vector3(0, 0.05f, 0), new Vector3(MathF.Sin(turn * MathF.Tau / 8), 0, MathF.Cos(turn * MathF.Tau / 8)), length, _side) == 0);
}
