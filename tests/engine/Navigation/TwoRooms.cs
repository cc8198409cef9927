namespace Engine.Tests.Navigation;

/// <summary>
/// Two rooms of 6 m with a wall between them at x = 0. The wall has a door at z = -1 and a crouch passage at z = 1.5. In the
/// right room is a ledge that only a link leads to, in the left one a cupboard to hide in.
/// </summary>
internal sealed class TwoRooms
{
    public const int MonsterObstacles = 14;

    public static readonly Vector3 LeftRoom = new(-3, 0, 0);
    public static readonly Vector3 RightRoom = new(2, 0, 0);
    public static readonly Vector3 Ledge = new(5, 1.2f, 0);
    public static readonly Vector3 InCupboard = new(-5.4f, 0, 2.4f);

    public SceneObject Root { get; } = new("House");
    public NavObstacle Door { get; }
    public NavLink DoorWay { get; }
    public NavLink LedgeWay { get; }

    public TwoRooms()
    {
        Box("Floor", new(0, -0.1f, 0), new(12.4f, 0.2f, 6.4f));
        Box("Ceiling", new(0, 3.5f, 0), new(12.4f, 0.2f, 6.4f));
        Box("North", new(0, 1.7f, 3.1f), new(12.4f, 3.4f, 0.2f));
        Box("South", new(0, 1.7f, -3.1f), new(12.4f, 3.4f, 0.2f));
        Box("West", new(-6.1f, 1.7f, 0), new(0.2f, 3.4f, 6));
        Box("East", new(6.1f, 1.7f, 0), new(0.2f, 3.4f, 6));
        Box("Beside the door", new(0, 1.7f, -2.25f), new(0.2f, 3.4f, 1.5f));
        Box("Between", new(0, 1.7f, 0.25f), new(0.2f, 3.4f, 1.5f));
        Box("Above the passage", new(0, 2.15f, 1.5f), new(0.2f, 2.5f, 1));
        Box("Beside the passage", new(0, 1.7f, 2.5f), new(0.2f, 3.4f, 1));
        Box("Ledge", new(5, 0.6f, 0), new(2, 1.2f, 6));
        Box("Cupboard", new(-5.4f, 0.9f, 2.4f), new(1, 1.8f, 1));

        // The monster uses the link, never the floor of the doorway.
        var threshold = Root.AddChild("Threshold", new(0, 1, -1), MonsterObstacles).Add<NavShape>();
        threshold.Size = new(0.2f, 2, 1);
        Door = Root.AddChild("Door", new(0, 1, -1), 0).Add<NavObstacle>();
        Door.Size = new(0.05f, 2, 1);
        Door.StillTime = 0.001f;
        DoorWay = Link(new(-0.6f, 0, -1), new(0.6f, 0, -1), "Door");
        LedgeWay = Link(new(3.4f, 0, 0), new(4.6f, 1.2f, 0), "Jump");

        Root.BuildMeshes();
    }

    public SceneObject Box(string name, Vector3 center, Vector3 size, int layer = GeneratedHouse.Geometry)
    {
        var box = Root.AddChild(name, center, layer);
        box.Add<BoxCollider>().Size = size;
        return box;
    }

    private NavLink Link(Vector3 start, Vector3 end, string area)
    {
        var link = Root.Add<NavLink>();
        (link.Start, link.End, link.Area) = (start, end, area);
        return link;
    }
}
