namespace Engine;

/// <summary>A way between two places of a mesh that floor doesn't join, or that a door can close: an off-mesh link. It leads both ways.</summary>
public class NavLink : SceneComponent
{
    private bool _passable = true;
    private int _seenMoves = -1;

    /// <summary>Both ends are in the object's own space.</summary>
    public Vector3 Start { get; set => Change(ref field, value); }
    public Vector3 End { get; set => Change(ref field, value); }
    public string Area { get; set => Change(ref field, value); } = "Walkable";

    /// <summary>Empty for the widest kind of walker.</summary>
    public string Agent { get; set => Change(ref field, value); } = "";

    /// <summary>While false, the link stays part of paths, but agents wait before it.</summary>
    public bool Passable
    {
        get => _passable;
        set
        {
            _passable = value;
            if (Bridge != null) Bridge.Passable = value;
        }
    }

    internal NavKind Kind => Agent.Length == 0 ? NavKind.Widest : NavKind.Of(Agent);
    internal NavBridge? Bridge { get; private set; }

    internal override void OnRunning(bool running)
    {
        if (running)
        {
            if (Bridge == null) Lay();
            else Follow();
        }
        if (Bridge == null) return;
        Bridge.Enabled = running;
        NavigationSystem.Current?.MeshOf(Kind)?.BridgeChanged();
    }

    internal override void OnGone() => TakeAway();

    /// <summary>Lays the link anew when its object has moved.</summary>
    internal void Follow()
    {
        if (Bridge == null || _seenMoves == Transform.MoveCount) return;
        if (Transform.ToWorld(Start) != Bridge.Start || Transform.ToWorld(End) != Bridge.End) Lay();
        _seenMoves = Transform.MoveCount;
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        var laid = Bridge != null;
        TakeAway();
        field = value;
        if (laid) Lay();
    }

    private void Lay()
    {
        TakeAway();
        if (NavigationSystem.Current is not { } system) return;
        Bridge = new(Transform.ToWorld(Start), Transform.ToWorld(End), NavAreas.Of(Area, this)) { Enabled = Running, Passable = _passable };
        _seenMoves = Transform.MoveCount;
        system.Links.Add(this);
        system.MeshOf(Kind)?.Add(Bridge);
    }

    private void TakeAway()
    {
        if (Bridge == null) return;
        NavigationSystem.Current?.Links.Remove(this);
        NavigationSystem.Current?.MeshOf(Kind)?.Remove(Bridge);
        Bridge = null;
    }
}
