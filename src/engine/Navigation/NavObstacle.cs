namespace Engine;

/// <summary>A box that blocks the meshes wherever its object rests.</summary>
public class NavObstacle : SceneComponent
{
    private readonly NavCut _cut = new();
    private (Vector3 Position, Quaternion Rotation, Vector3 Scale) _pose;
    private int _seenMoves;
    private float _restingSince;

    public Vector3 Size { get; set => Change(ref field, value); } = Vector3.One;
    public Vector3 Center { get; set => Change(ref field, value); }

    /// <summary>The obstacle blocks meshes only while this is on. When it is switched on it blocks them at once, without <see cref="StillTime"/>.</summary>
    public bool Carve { get; set => Change(ref field, value); } = true;

    /// <summary>Game seconds that the object must have rested after a move before it blocks again.</summary>
    public float StillTime { get; set; } = 0.5f;

    /// <summary>Names of the kinds of walkers that the obstacle blocks. Empty for all that can be blocked.</summary>
    public string Agents { get; set => Change(ref field, value); } = "";

    internal NavCut? Cut { get; private set; }

    internal bool Blocks(NavKind kind) => !kind.Unhindered && (Agents.Length == 0 || Agents.Contains(kind.Name));

    internal override void OnRunning(bool running)
    {
        if (running) NavigationSystem.Current?.Obstacles.Add(this);
        else NavigationSystem.Current?.Obstacles.Remove(this);
        Renew();
    }

    /// <summary>Opens the way when the object has moved, and blocks it when it rests.</summary>
    internal void Follow()
    {
        if (!Carve) return;
        if (_seenMoves != Transform.MoveCount && Pose() != _pose)
        {
            TakeAway();
            _pose = Pose();
            _restingSince = Clock.Time;
        }
        _seenMoves = Transform.MoveCount;
        if (Cut == null && Clock.Time - _restingSince >= StillTime) Put();
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        TakeAway();
        field = value;
        Renew();
    }

    private void Renew()
    {
        TakeAway();
        if (Carve && Running) Put();
    }

    private void Put()
    {
        _pose = Pose();
        _seenMoves = Transform.MoveCount;
        _cut.Place(Transform.ToWorld(Center), Size * _pose.Scale, _pose.Rotation);
        Cut = _cut;
        NavigationSystem.Current?.Changed(this, static (mesh, cut) => mesh.Add(cut));
    }

    private void TakeAway()
    {
        if (Cut == null) return;
        NavigationSystem.Current?.Changed(this, static (mesh, cut) => mesh.Remove(cut));
        Cut = null;
    }

    private (Vector3, Quaternion, Vector3) Pose() => (Transform.Position, Transform.Rotation, Transform.Scale);
}
