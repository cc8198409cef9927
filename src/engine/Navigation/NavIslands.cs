/*
 * Numbers the connected pieces of free floor by flood fill in Find. Drop then adds up the sizes of
 * pieces that links connect and zeroes WallDistance in those still below the minimum, so that
 * their cells no longer pass as free. It overwrites Distance as a whole, so it has to run before
 * obstacles are measured into it.
 */
namespace Engine;

/// <summary>Removes small pieces of floor that nothing leads to from a mesh, such as table tops.</summary>
internal static class NavIslands
{
    public static void Drop(NavField field, float minArea, List<NavBridge> bridges, NavFinder finder)
    {
        var (islandOf, sizes) = Find(field);

        // Islands that a link joins count as one: a small room behind a door belongs to the house.
        var root = Enumerable.Range(0, sizes.Count).ToArray();
        foreach (var bridge in bridges)
        {
            var (start, end) = (IslandAt(bridge.Start), IslandAt(bridge.End));
            if (start == end || start < 0 || end < 0) continue;
            // Both are roots, so one entry redirects the whole group, and only a root's size is
            // the group's total: 50 cells linked to 400 leave 450 at <c>end</c>. Shut links join
            // islands, too.
            root[start] = end;
            sizes[end] += sizes[start];
        }

        var minCells = minArea / (NavField.CellSize * NavField.CellSize);
        for (var cell = 0; cell < field.Count; cell++)
            if (islandOf[cell] >= 0 && sizes[Root(islandOf[cell])] < minCells) field.WallDistance[cell] = 0;
        field.WallDistance.CopyTo(field.Distance, 0);

        int IslandAt(System.Numerics.Vector3 point)
        {
            var spot = finder.Find(point, NavMesh.Sideways, NavMesh.Upwards);
            var cell = spot.Exists ? field.FreeCellAt(spot, field.WallDistance) : NavField.None;
            return cell < 0 ? NavField.None : Root(islandOf[cell]);
        }

        int Root(int island)
        {
            while (root[island] != island) island = root[island];
            return island;
        }
    }

    private static (int[] IslandOf, List<int> Sizes) Find(NavField field)
    {
        var islandOf = new int[field.Count];
        Array.Fill(islandOf, NavField.None);
        var sizes = new List<int>();
        var open = new Stack<int>();
        for (var start = 0; start < field.Count; start++)
        {
            if (!Takes(start)) continue;
            var island = sizes.Count;
            sizes.Add(0);
            Take(start);
            while (open.TryPop(out var cell))
                for (var side = 0; side < 4; side++)
                    if (field.Neighbours[cell * 4 + side] is >= 0 and var next && Takes(next)) Take(next);

            // Numbers the cell before it is visited, so that one reached from two sides is counted
            // only once.
            void Take(int cell)
            {
                islandOf[cell] = island;
                sizes[island]++;
                open.Push(cell);
            }
        }
        return (islandOf, sizes);

        bool Takes(int cell) => islandOf[cell] < 0 && field.IsFree(cell, field.WallDistance);
    }
}
