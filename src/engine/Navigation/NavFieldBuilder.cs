/*
 * Turns the solids of a level into the NavField of one kind of walker. Build cuts them into
 * columns, FindFloors makes a cell for each surface with enough room above, Join links the cells,
 * NavWalls measures, and Smooth fills Height. The order matters: Join compares the floors and
 * ceilings that FindFloors wrote, and Smooth walks along the links that Join set.
 */
namespace Engine;

/// <summary>Finds the floor cells of a level for one kind of walker.</summary>
internal static class NavFieldBuilder
{
    private const byte NotWalkable = NavAreas.NotWalkable;
    private const byte Steep = 255;

    // Two surfaces this close in height, in metres, are one floor. If one of them is marked as a special area, the floor is, too.
    private const float SameHeight = 0.002f;

    public static NavField Build(NavSolids solids, NavKind kind)
    {
        var columns = new NavColumns(solids);
        var field = FindFloors(solids, columns, kind);
        Join(field);
        NavWalls.Measure(field, solids, columns);
        Smooth(field);
        return field;
    }

    private static NavField FindFloors(NavSolids solids, NavColumns columns, NavKind kind)
    {
        var first = new int[columns.Width * columns.Depth + 1];
        var floors = new List<(float Floor, float Ceiling, byte Area)>(columns.Width * columns.Depth);
        for (var column = 0; column < first.Length - 1; column++)
        {
            // The highest surface so far, going upwards. Steep keeps the first AddFloor from
            // adding anything. With a clearance of 1.8, ground at 0, a table from 0.7 to 0.75 and
            // a ceiling at 3, only the table top becomes a floor, with 2.25 of room.
            var (top, area) = (float.NaN, Steep);
            foreach (ref readonly var span in columns.At(column))
            {
                AddFloor(span.Bottom);
                var spanArea = span.Flat ? solids.All[span.Solid].Area : Steep;
                // A surface within SameHeight leaves top as it is and affects only the area. There
                // the larger number wins: Not Walkable (1) over Walkable (0), and a level's own
                // areas (from 2) over both, while Steep gives way.
                if (float.IsNaN(top) || span.Top > top + SameHeight) (top, area) = (span.Top, spanArea);
                else if (span.Top > top - SameHeight && span.Flat) area = area == Steep ? spanArea : Math.Max(area, spanArea);
            }
            AddFloor(float.MaxValue);
            first[column + 1] = floors.Count;

            void AddFloor(float ceiling)
            {
                if (area is not (NotWalkable or Steep) && ceiling - top >= kind.Clearance - NavField.Tolerance) floors.Add((top, ceiling, area));
            }
        }

        var field = new NavField(kind, columns.OriginX, columns.OriginZ, columns.Width, columns.Depth, first);
        for (var column = 0; column < first.Length - 1; column++)
        {
            for (var cell = first[column]; cell < first[column + 1]; cell++)
            {
                field.Column[cell] = column;
                (field.Floor[cell], field.Ceiling[cell], field.Area[cell]) = floors[cell];
            }
        }
        return field;
    }

    /// <summary>Joins neighbouring cells when a walker can step from one to the other and has room above.</summary>
    private static void Join(NavField field)
    {
        Array.Fill(field.Neighbours, NavField.None);
        for (var cell = 0; cell < field.Count; cell++)
        {
            var column = field.Column[cell];
            if (column % field.Width < field.Width - 1) JoinWith(column + 1, 1);
            if (column / field.Width < field.Depth - 1) JoinWith(column + field.Width, 3);

            void JoinWith(int other, int side)
            {
                for (var next = field.First[other]; next < field.First[other + 1]; next++)
                {
                    if (MathF.Abs(field.Floor[next] - field.Floor[cell]) > NavKind.StepHeight + NavField.Tolerance) continue;
                    // The room that both cells have in common: floors at 0 and 0.3 under a ceiling
                    // at 2 share 1.7, too little for a clearance of 1.8.
                    var shared = MathF.Min(field.Ceiling[next], field.Ceiling[cell]) - MathF.Max(field.Floor[next], field.Floor[cell]);
                    if (shared < field.Kind.Clearance - NavField.Tolerance) continue;
                    field.Neighbours[cell * 4 + side] = next;
                    // The sides come in pairs, so side - 1 is the way back. That's why looking
                    // towards +x and +z is enough.
                    field.Neighbours[next * 4 + side - 1] = cell;
                }
            }
        }
    }

    /// <summary>Averages heights over two cells to each side, so that stairs become a ramp and even slopes stay as they are.</summary>
    private static void Smooth(NavField field)
    {
        var from = (float[])field.Floor.Clone();
        var to = field.Height;
        for (var pass = 0; pass < 4; pass++)
        {
            var side = pass % 2 * 2;
            for (var cell = 0; cell < field.Count; cell++)
            {
                var (low, high, sum, count) = (cell, cell, from[cell], 1);
                for (var i = 0; i < 2; i++)
                {
                    low = field.Neighbours[low * 4 + side];
                    high = field.Neighbours[high * 4 + side + 1];
                    // Only whole pairs count. A neighbour on one side alone would pull the end of
                    // a slope up or down.
                    if (low < 0 || high < 0) break;
                    sum += from[low] + from[high];
                    count += 2;
                }
                to[cell] = sum / count;
            }
            (from, to) = (to, from);
        }
        // The buffers swap after each pass, so the last result is in from, which after four passes
        // is the clone and not field.Height.
        from.CopyTo(field.Height, 0);
    }
}
