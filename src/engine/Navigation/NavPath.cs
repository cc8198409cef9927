namespace Engine;

public enum PathStatus
{
    /// <summary>There is no mesh at one of the ends.</summary>
    Invalid,

    /// <summary>The path ends at the reachable point nearest to the target.</summary>
    Partial,
    Complete,
}

/// <summary>A walk over the mesh. One object can be filled again and again.</summary>
public sealed class NavPath
{
    private readonly List<Vector3> _corners = [];
    private readonly List<NavBridge?> _bridges = [];

    public PathStatus Status { get; internal set; }

    /// <summary>The first corner is the start, the last one the end. Both ends of a link are corners.</summary>
    public IReadOnlyList<Vector3> Corners => _corners;

    /// <summary>Number of links on the way that can't be passed now, such as shut doors.</summary>
    public int ClosedLinks
    {
        get
        {
            var closed = 0;
            foreach (var bridge in _bridges)
                if (bridge is { Passable: false }) closed++;
            return closed;
        }
    }

    /// <summary>The last corner lies between the ends of a link.</summary>
    internal bool EndsOnLink { get; private set; }

    /// <summary>The link that leads from this corner to the next one, or null when floor does.</summary>
    internal NavBridge? BridgeFrom(int corner) => _bridges[corner];

    internal float Length
    {
        get
        {
            var length = 0f;
            for (var i = 1; i < _corners.Count; i++) length += Vector3.Distance(_corners[i - 1], _corners[i]);
            return length;
        }
    }

    /// <summary>The way of another path, walked from its end.</summary>
    internal void TakeReversed(NavPath other)
    {
        Clear();
        Status = other.Status;
        for (var i = other._corners.Count - 1; i >= 0; i--) Add(other._corners[i], i > 0 ? other._bridges[i - 1] : null);
    }

    internal void Clear()
    {
        Status = PathStatus.Invalid;
        EndsOnLink = false;
        _corners.Clear();
        _bridges.Clear();
    }

    internal void Add(Vector3 corner, NavBridge? bridge = null)
    {
        _corners.Add(corner);
        _bridges.Add(bridge);
    }

    /// <summary>Goes on from the last corner and ends on a link.</summary>
    internal void EndOn(NavBridge bridge, Vector3 corner)
    {
        EndsOnLink = true;
        _bridges[^1] = bridge;
        Add(corner);
    }
}
