/*
 * Lays out a fixed house as plain lists of boxes, doors and waypoints, from which a test gets
 * either bare solids or a scene. The constructor fills the lists floor by floor: AddFloor places
 * the slab, walls, doors, furniture and waypoints, and AddStairs the flight to the next floor.
 * Solids and PutIntoScene read the finished lists. X runs from 0 to 19, Z from 0 to 12, and floor
 * n has its walking surface at y = 3n. Nothing is random, so tests can rely on exact coordinates.
 */
namespace Engine.Tests.Navigation;

/// <summary>
/// A house of boxes: three floors with five rooms and a corridor each, stairs, doors, crouch passages, furniture
/// and slanted walls.
/// </summary>
internal sealed class GeneratedHouse
{
    /// <summary>
    /// Size holds full extents before the turn, which is in degrees about the vertical axis. IsStep
    /// marks stairs, which the fixture's wall distance leaves out.
    /// </summary>
    public readonly record struct Box(Vector3 Center, Vector3 Size, float Turn, int Layer, bool IsStep = false)
    {
        public Quaternion Rotation => Angles.FromEuler(0, Turn, 0);
    }

    /// <summary>A doorway: the leaf fills it when shut, and the way leads through along <c>Through</c>.</summary>
    public readonly record struct Door(Vector3 Center, Vector3 LeafSize, Vector3 Through);

    /// <summary>
    /// Layer numbers. Both bits are set in the three layer masks that BuildMeshes uses.
    /// </summary>
    public const int Geometry = 12;
    public const int Furniture = 13;
    /// <summary>
    /// From one walking surface to the next. Less the slab of 0.3 this leaves 2.7 m of room height.
    /// </summary>
    public const float FloorHeight = 3;
    private const float Slab = 0.3f;
    private const float Wall = 0.2f;
    private const float Width = 19;
    private const float Depth = 12;

    public List<Box> Boxes { get; } = [];
    public List<Door> Doors { get; } = [];
    public List<Vector3> Waypoints { get; } = [];

    public GeneratedHouse(int floors = 3)
    {
        for (var floor = 0; floor < floors; floor++) AddFloor(floor, floor == floors - 1);
        // The roof, a slab whose top is at 9 m for three floors.
        AddBox(0, Width, floors * FloorHeight - Slab, floors * FloorHeight, 0, Depth);
    }

    /// <summary>
    /// Doors are left out, so the doorways stand open until a test places a cut in them.
    /// </summary>
    public NavSolids Solids()
    {
        var solids = new NavSolids();
        foreach (var box in Boxes) solids.AddBox(box.Center, box.Size, box.Rotation);
        return solids;
    }

    /// <summary>Puts the house into the scene, with shut doors, and builds its meshes.</summary>
    public SceneObject PutIntoScene()
    {
        var root = new SceneObject("House");
        foreach (var box in Boxes)
        {
            var o = root.AddChild("Box", box.Center, box.Layer);
            o.Transform.Rotation = box.Rotation;
            o.Add<BoxCollider>().Size = box.Size;
        }
        foreach (var door in Doors)
        {
            var o = root.AddChild("Door", door.Center, 0);
            var (leaf, way) = (o.Add<NavObstacle>(), o.Add<NavLink>());
            leaf.Size = door.LeafSize;
            // Link ends are relative to the door's centre. Half a leaf below it is the floor: 1.05
            // - 2.1 / 2 = 0.
            var middle = new Vector3(0, -door.LeafSize.Y / 2, 0);
            (way.Start, way.End) = (middle - door.Through * 0.6f, middle + door.Through * 0.6f);
        }
        // Comes last, since the surfaces are built from the objects that are there by then.
        root.BuildMeshes();
        return root;
    }

    private void AddFloor(int floor, bool isTop)
    {
        var y = floor * FloorHeight;
        AddSlab(floor, y);

        AddWallAlongX(y, 0, 0, Width);
        AddWallAlongX(y, Depth, 0, Width);
        AddWallAlongZ(y, 0, 0, Depth);
        AddWallAlongZ(y, Width, 0, Depth);
        // Openings are given as middle, width and height, in rising order along the wall. This
        // wall and the next enclose the corridor from z = 5 to 7.
        AddWallAlongX(y, 5, 0, Width, (3, 1, 2.1f), (9, 1, 2.1f), (15, 1.2f, 2.1f));
        AddWallAlongX(y, 7, 0, Width, (3, 1, 2.1f), (9, 1, 2.1f), (15, 1, 2.1f));
        // An opening of 0.9 m is a crouch passage, not a doorway.
        AddWallAlongZ(y, 6, 0, 5, (3.5f, 1, 0.9f));
        AddWallAlongZ(y, 12, 0, 5);
        AddWallAlongZ(y, 6, 7, Depth);
        AddWallAlongZ(y, 12, 7, Depth, (8.5f, 1, 0.9f));
        foreach (var (x, z) in new[] { (3f, 5f), (9f, 5f), (3f, 7f), (15f, 7f) })
            Doors.Add(new(new(x, y + 1.05f, z), new(1, 2.1f, 0.05f), Vector3.UnitZ));

        AddFurniture(y + 0.4f, 3, 1.2f, 1.6f, 0.8f, 0);
        AddFurniture(y + 0.4f, 10.5f, 1, 2, 0.8f, 0);
        AddFurniture(y + 0.9f, 0.5f, 11, 0.6f, 1.8f, 0);
        AddFurniture(y + 0.4f, 3.5f, 10.2f, 1.8f, 0.8f, 30);
        AddFurniture(y + 0.9f, 17, 11.4f, 1.6f, 1.8f, 0);
        Boxes.Add(new(new(9, y + 1.35f, 9.8f), new(2.4f, 2.7f, Wall), floor % 2 == 0 ? 20 : 45, Geometry));
        Boxes.Add(new(new(15, y + 1.35f, 9.5f), new(2, 2.7f, Wall), floor % 2 == 0 ? 45 : 20, Geometry));

        foreach (var (x, z) in new[] { (1.5f, 3.5f), (8f, 3.2f), (2f, 8f), (8f, 8.2f), (13.5f, 8.2f), (6f, 6f) }) Waypoints.Add(new(x, y, z));
        if (floor < 2) Waypoints.Add(new(14, y, 6));
        if (!isTop) AddStairs(floor, y);
    }

    /// <summary>
    /// Even and odd floors use separate wells side by side, so a flight stands on solid slab and
    /// not over the hole of the flight below.
    /// </summary>
    private static (float X0, float X1, float Z0, float Z1) Stairwell(int floor) =>
        floor % 2 == 0 ? (13.3f, 17.35f, 0, 1.5f) : (13.3f, 17.35f, 1.6f, 3);

    private void AddStairs(int floor, float y)
    {
        const int steps = 15;
        var (x0, x1, z0, z1) = Stairwell(floor);
        var tread = (x1 - x0) / steps;
        for (var i = 0; i < steps; i++)
        {
            // Each step is a solid block from the floor up. They rise by 3 / 15 = 0.2 m, and the
            // last one is level with the next floor.
            var top = (i + 1) * FloorHeight / steps;
            AddBox(x0 + i * tread, x0 + (i + 1) * tread, y, y + top, z0, z1, true);
        }
    }

    private void AddSlab(int floor, float top)
    {
        if (floor == 0)
        {
            AddBox(0, Width, top - Slab, top, 0, Depth);
            return;
        }
        // The hole belongs to the flight that comes up from the floor below. Four pieces surround
        // it; where the well begins at z = 0, AddBox drops the empty one.
        var (x0, x1, z0, z1) = Stairwell(floor - 1);
        AddBox(0, x0, top - Slab, top, 0, Depth);
        AddBox(x1, Width, top - Slab, top, 0, Depth);
        AddBox(x0, x1, top - Slab, top, 0, z0);
        AddBox(x0, x1, top - Slab, top, z1, Depth);
    }

    private void AddWallAlongX(float y, float z, float from, float to, params (float At, float Width, float Height)[] openings)
    {
        // Each round adds the wall before the opening and the lintel above it, then moves on past
        // it. An opening at 3 of width 1 gives wall up to 2.5, a lintel to 3.5, and the next piece
        // starts at 3.5.
        foreach (var (at, width, height) in openings)
        {
            AddBox(from, at - width / 2, y, y + FloorHeight - Slab, z - Wall / 2, z + Wall / 2);
            AddBox(at - width / 2, at + width / 2, y + height, y + FloorHeight - Slab, z - Wall / 2, z + Wall / 2);
            from = at + width / 2;
        }
        AddBox(from, to, y, y + FloorHeight - Slab, z - Wall / 2, z + Wall / 2);
    }

    private void AddWallAlongZ(float y, float x, float from, float to, params (float At, float Width, float Height)[] openings)
    {
        foreach (var (at, width, height) in openings)
        {
            AddBox(x - Wall / 2, x + Wall / 2, y, y + FloorHeight - Slab, from, at - width / 2);
            AddBox(x - Wall / 2, x + Wall / 2, y + height, y + FloorHeight - Slab, at - width / 2, at + width / 2);
            from = at + width / 2;
        }
        AddBox(x - Wall / 2, x + Wall / 2, y, y + FloorHeight - Slab, from, to);
    }

    private void AddBox(float x0, float x1, float y0, float y1, float z0, float z1, bool isStep = false)
    {
        // Pieces without extent along X or Z are dropped, so callers need not check for them.
        if (x1 <= x0 || z1 <= z0) return;
        Boxes.Add(new(new((x0 + x1) / 2, (y0 + y1) / 2, (z0 + z1) / 2), new(x1 - x0, y1 - y0, z1 - z0), 0, Geometry, isStep));
    }

    /// <summary>
    /// The depth is half the width, and the first argument is the height of the centre: 0.4 for a
    /// piece 0.8 m high that stands on the floor.
    /// </summary>
    private void AddFurniture(float middle, float x, float z, float width, float height, float turn) =>
        Boxes.Add(new(new(x, middle, z), new(width, height, width / 2), turn, Furniture));
}
