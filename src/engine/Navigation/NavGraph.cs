/*
 * Keeps a graph of rectangles over the field's cells, with tiles as the unit of rebuilding.
 * CellChanged only notes a cell's tile; Refresh then clears the noted tiles, fills them with
 * rectangles and joins these, so the graph is out of date between the two calls. Rectangles and
 * joins are array slots chained by index: a tile heads a list of rectangles, a rectangle a list of
 * joins, and freed slots are kept for reuse. A join is stored twice, once with each rectangle, and
 * both copies must come and go together.
 */
namespace Engine;

/// <summary>
/// The free cells merged into rectangles, joined where they touch. The level is split into tiles, and only tiles
/// whose free cells have changed are merged anew.
/// </summary>
internal sealed class NavGraph
{
    public const int TileCells = 64;
    private const int None = NavField.None;

    /// <summary>Cells from (X0, Z0) to (X1, Z1), both included.</summary>
    public struct Patch
    {
        public int X0, Z0, X1, Z1, FirstJoin, NextInTile;
        public byte Kind;
        public bool HasBridge;
    }

    /// <summary>The border that a rectangle shares with another one, along its cells <c>From</c> to <c>To</c>.</summary>
    public struct Join
    {
        public int Other, Next, From, To;
        /// <summary>
        /// The side of the rectangle that holds the join: 0 is -x, 1 is +x, 2 is -z and 3 is +z, as
        /// in Neighbours. Opposite sides differ only in the lowest bit.
        /// </summary>
        public byte Side;

        /// <summary>The border's line, and its ends between the middles of the outer cells: in metres.</summary>
        public float At, Low, High, Height;
    }

    private readonly NavField _field;
    private readonly int _tilesX;
    private readonly int[] _firstInTile;
    private readonly bool[] _stale;
    private readonly List<int> _staleTiles;
    private Patch[] _patches = new Patch[256];
    private Join[] _joins = new Join[1024];
    private int _patchCount, _joinCount;
    /// <summary>
    /// Heads of the free lists, which run through NextInTile and Next of the unused slots.
    /// </summary>
    private int _freePatch = None, _freeJoin = None;

    public NavGraph(NavField field)
    {
        _field = field;
        _tilesX = (field.Width + TileCells - 1) / TileCells;
        var tiles = _tilesX * ((field.Depth + TileCells - 1) / TileCells);
        _firstInTile = new int[tiles];
        _stale = new bool[tiles];
        _staleTiles = new(tiles);
        PatchOf = new int[field.Count];
        // Must precede Refresh: Clear walks these lists, and a zero would stand for rectangle 0.
        Array.Fill(_firstInTile, None);
        Array.Fill(PatchOf, None);
        for (var tile = 0; tile < tiles; tile++) MarkStale(tile);
        Refresh();
        // Leave room to grow, so that doors make no garbage when they open and shut.
        Array.Resize(ref _patches, _patches.Length * 2);
        Array.Resize(ref _joins, _joins.Length * 2);
    }

    /// <summary>The rectangle of each cell, or -1.</summary>
    public int[] PatchOf { get; }

    public int Capacity => _patches.Length;

    /// <summary>Rectangles in use.</summary>
    public int Count { get; private set; }

    public ref readonly Patch this[int patch] => ref _patches[patch];

    public ref readonly Join JoinAt(int join) => ref _joins[join];

    /// <summary>
    /// The mark lasts until the rectangle is rebuilt, so NavMesh.Refresh sets it again for its
    /// links after a rebuild.
    /// </summary>
    public void MarkBridge(int patch) => _patches[patch].HasBridge = true;

    public void CellChanged(int cell)
    {
        var column = _field.Column[cell];
        // Columns count along x first. With a width of 130, thus 3 tiles across, column 9170 is x
        // = 70, z = 70 and so tile 1 * 3 + 1 = 4.
        MarkStale(column / _field.Width / TileCells * _tilesX + column % _field.Width / TileCells);
    }

    /// <summary>Merges the cells of changed tiles anew. Returns whether there were any.</summary>
    public bool Refresh()
    {
        if (_staleTiles.Count == 0) return false;
        // Each pass must end for all tiles before the next begins, as joins look up PatchOf across
        // tile borders. The stale flags stay set until JoinSides has read them.
        foreach (var tile in _staleTiles) Clear(tile);
        foreach (var tile in _staleTiles) Fill(tile);
        foreach (var tile in _staleTiles)
            for (var patch = _firstInTile[tile]; patch >= 0; patch = _patches[patch].NextInTile) JoinSides(patch, tile);
        foreach (var tile in _staleTiles) _stale[tile] = false;
        _staleTiles.Clear();
        return true;
    }

    private void MarkStale(int tile)
    {
        if (_stale[tile]) return;
        _stale[tile] = true;
        _staleTiles.Add(tile);
    }

    private void Clear(int tile)
    {
        for (var patch = _firstInTile[tile]; patch >= 0;)
        {
            for (var join = _patches[patch].FirstJoin; join >= 0;)
            {
                // Removes the counterparts held by the neighbour, which may belong to an unchanged
                // tile, so that no join is left pointing at a freed slot.
                RemoveJoins(_joins[join].Other, patch);
                var next = _joins[join].Next;
                FreeJoin(join);
                join = next;
            }
            var following = _patches[patch].NextInTile;
            _patches[patch].NextInTile = _freePatch;
            _freePatch = patch;
            Count--;
            patch = following;
        }
        _firstInTile[tile] = None;
    }

    private void RemoveJoins(int patch, int to)
    {
        // Refers to the index that leads to the current join, be it FirstJoin or a Next, so the
        // head of the list needs no special case.
        ref var link = ref _patches[patch].FirstJoin;
        while (link >= 0)
        {
            if (_joins[link].Other != to)
            {
                link = ref _joins[link].Next;
                continue;
            }
            var join = link;
            link = _joins[join].Next;
            FreeJoin(join);
        }
    }

    private void FreeJoin(int join)
    {
        _joins[join].Next = _freeJoin;
        _freeJoin = join;
    }

    private void Fill(int tile)
    {
        var (x0, z0) = (tile % _tilesX * TileCells, tile / _tilesX * TileCells);
        var (x1, z1) = (Math.Min(x0 + TileCells, _field.Width) - 1, Math.Min(z0 + TileCells, _field.Depth) - 1);
        // Forgets the old rectangles of the whole tile first, as Fits takes a cell with a number
        // for occupied. The cells of a row lie one after the other, so the start of column x1 + 1
        // ends the run.
        for (var z = z0; z <= z1; z++)
            for (var cell = _field.First[z * _field.Width + x0]; cell < _field.First[z * _field.Width + x1 + 1]; cell++)
                PatchOf[cell] = None;
        for (var z = z0; z <= z1; z++)
            for (var cell = _field.First[z * _field.Width + x0]; cell < _field.First[z * _field.Width + x1 + 1]; cell++)
                if (PatchOf[cell] == None && _field.IsFree(cell)) AddPatch(cell, tile, x1, z1);
    }

    /// <summary>Adds the larger of two rectangles that begin at this cell. One is as wide as possible, the other as deep as possible.</summary>
    private void AddPatch(int corner, int tile, int maxX, int maxZ)
    {
        var column = _field.Column[corner];
        var (x, z) = (column % _field.Width, column / _field.Width);
        var (width, depth) = Grow(corner, 1, 3, maxX - x + 1, maxZ - z + 1);
        var (otherDepth, otherWidth) = Grow(corner, 3, 1, maxZ - z + 1, maxX - x + 1);
        // A rectangle 3 wide and 4 deep (12 cells) beats one 5 wide and 2 deep (10 cells); on a
        // tie the first stays.
        if (otherWidth * otherDepth > width * depth) (width, depth) = (otherWidth, otherDepth);

        var patch = _freePatch;
        if (patch >= 0) _freePatch = _patches[patch].NextInTile;
        else
        {
            if (_patchCount == _patches.Length) Array.Resize(ref _patches, _patchCount * 2);
            patch = _patchCount++;
        }
        Count++;
        _patches[patch] = new()
        {
            X0 = x, Z0 = z, X1 = x + width - 1, Z1 = z + depth - 1,
            FirstJoin = None, NextInTile = _firstInTile[tile], Kind = _field.Area[corner],
        };
        _firstInTile[tile] = patch;
        for (var row = corner; depth > 0; depth--, row = _field.Neighbours[row * 4 + 3])
            for (var (cell, i) = (row, 0); i < width; i++, cell = _field.Neighbours[cell * 4 + 1])
                PatchOf[cell] = patch;
    }

    /// <summary>
    /// Takes the longest run from the corner in direction &lt;c&gt;along&lt;/c&gt;, then adds rows
    /// of that same length in direction &lt;c&gt;across&lt;/c&gt; until one has a cell that doesn't
    /// fit. The limits keep the result within its tile.
    /// </summary>
    private (int Length, int Rows) Grow(int corner, int along, int across, int maxLength, int maxRows)
    {
        var length = 1;
        for (var cell = corner; length < maxLength; length++)
        {
            cell = _field.Neighbours[cell * 4 + along];
            if (!Fits(cell, corner)) break;
        }
        var rows = 1;
        for (var row = corner; rows < maxRows; rows++)
        {
            var above = row;
            row = _field.Neighbours[row * 4 + across];
            if (!Fits(row, corner)) break;
            var (cell, i) = (row, 1);
            for (; i < length; i++)
            {
                above = _field.Neighbours[above * 4 + along];
                cell = _field.Neighbours[cell * 4 + along];
                // The cell must be reached both from the one before it in its row and from the one
                // beside it in the previous row. Where floors overlap these can differ, and the
                // rectangle would have a tear inside.
                if (!Fits(cell, corner) || _field.Neighbours[above * 4 + across] != cell) break;
            }
            if (i < length) break;
        }
        return (length, rows);
    }

    private bool Fits(int cell, int corner) =>
        cell >= 0 && PatchOf[cell] == None && _field.IsFree(cell) && _field.Area[cell] == _field.Area[corner];

    /// <summary>
    /// Joins a new rectangle with its neighbours towards +x and +z. Neighbours on the other sides join with it in the same way,
    /// unless they are in an unchanged tile: then it must be done here.
    /// </summary>
    private void JoinSides(int patch, int tile)
    {
        ref readonly var a = ref _patches[patch];
        var corner = CellIn(patch, a.X0, a.Z0);
        JoinSide(patch, CellIn(patch, a.X1, a.Z0), 1, 3, a.Z0, a.Z1);
        JoinSide(patch, CellIn(patch, a.X0, a.Z1), 3, 1, a.X0, a.X1);
        // A stale neighbour tile makes this join from its own side 1 or 3, and doing it here as
        // well would store it twice. Only a rectangle at the tile's lower border, such as X0 = 64,
        // can touch the tile before.
        if (a.X0 % TileCells == 0 && a.X0 > 0 && !_stale[tile - 1]) JoinSide(patch, corner, 0, 3, a.Z0, a.Z1);
        if (a.Z0 % TileCells == 0 && a.Z0 > 0 && !_stale[tile - _tilesX]) JoinSide(patch, corner, 2, 1, a.X0, a.X1);
    }

    /// <summary>
    /// Walks the border cells and makes one join per unbroken run of the same neighbour. Neighbours
    /// 7, 7, none, 7 at cells 0 to 3 give two joins to rectangle 7: from 0 to 1 and from 3 to 3.
    /// </summary>
    private void JoinSide(int patch, int cell, int side, int along, int from, int to)
    {
        var (other, start, height) = (None, from, 0f);
        for (var i = from; i <= to; i++, cell = _field.Neighbours[cell * 4 + along])
        {
            var next = _field.Neighbours[cell * 4 + side];
            var found = next >= 0 ? PatchOf[next] : None;
            if (found != other)
            {
                Add(i - 1);
                (other, start, height) = (found, i, 0);
            }
            height += _field.Height[cell];
        }
        Add(to);

        void Add(int end)
        {
            // Runs without a neighbour make no join, nor does the empty one that is closed before
            // the first cell.
            if (other < 0) return;
            ref readonly var a = ref _patches[patch];
            var border = side switch { 0 => a.X0, 1 => a.X1 + 1, 2 => a.Z0, _ => a.Z1 + 1 };
            var (originAt, originAlong) = side < 2 ? (_field.OriginX, _field.OriginZ) : (_field.OriginZ, _field.OriginX);
            var join = new Join
            {
                Other = other, Side = (byte)side, From = start, To = end, Height = height / (end - start + 1),
                At = originAt + border * NavField.CellSize,
                Low = originAlong + (start + 0.5f) * NavField.CellSize,
                High = originAlong + (end + 0.5f) * NavField.CellSize,
            };
            AddJoin(patch, join);
            (join.Other, join.Side) = (patch, (byte)(side ^ 1));
            // The counterpart shares the line, the ends and the height, which is the mean over the
            // first rectangle's cells. Only Other and Side turn round, such as 1 to 0 or 3 to 2.
            AddJoin(other, join);
        }
    }

    private void AddJoin(int patch, Join join)
    {
        var index = _freeJoin;
        if (index >= 0) _freeJoin = _joins[index].Next;
        else
        {
            if (_joinCount == _joins.Length) Array.Resize(ref _joins, _joinCount * 2);
            index = _joinCount++;
        }
        join.Next = _patches[patch].FirstJoin;
        _joins[index] = join;
        _patches[patch].FirstJoin = index;
    }

    /// <summary>The cell of a rectangle in a column that it covers.</summary>
    public int CellIn(int patch, int x, int z)
    {
        // Several cells can lie above each other in a column. The search ends only at a cell of
        // this rectangle, so the rectangle must cover the column.
        var cell = _field.First[z * _field.Width + x];
        while (PatchOf[cell] != patch) cell++;
        return cell;
    }
}
