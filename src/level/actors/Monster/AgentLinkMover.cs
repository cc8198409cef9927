namespace Noxel.Monster;

/// <summary>How a walker crosses a link of the navigation mesh: a gap with floor on both sides but none in between.</summary>
public enum OffMeshLinkMoveMethod
{
    TELEPORT = 0,
    NORMAL_SPEED = 1,
    PARABOLA = 2,
    CURVE = 3,
}

/// <summary>Carries a walker over links of the navigation mesh, such as doorways. While this component is off, the walker waits in the middle of the link.</summary>
[Needs(typeof(NavAgent))]
public sealed class AgentLinkMover : SceneComponent
{
    private const float Height = 2;
    private const float Duration = 0.5f;

    private NavAgent? _agent;
    private Vector3 _start;
    private float _share = -1;

    public OffMeshLinkMoveMethod Method { get; set; } = OffMeshLinkMoveMethod.PARABOLA;

    /// <summary>The walker's height along the link, for <see cref="OffMeshLinkMoveMethod.CURVE"/>.</summary>
    public Curve Curve { get; private set; } = new();

    protected override void OnCreated()
    {
        _agent = Object.Get<NavAgent>()!;
        _agent.CrossLinks = false;
    }

    protected override void OnUpdate()
    {
        if (_agent is not { OnLink: true } agent)
        {
            _share = -1;
            return;
        }
        var end = agent.LinkEnd + new Vector3(0, agent.BaseOffset, 0);
        if (!Advance(agent, end)) return;
        _share = -1;
        if (agent.OnMesh) agent.FinishLink();
    }

    /// <summary>True when the walker has reached the far end.</summary>
    private bool Advance(NavAgent agent, Vector3 end)
    {
        var at = Transform.Position;
        if (Method == OffMeshLinkMoveMethod.TELEPORT) return true;
        if (Method == OffMeshLinkMoveMethod.NORMAL_SPEED)
        {
            var way = end - at;
            var step = agent.Speed * Clock.Delta;
            Transform.Position = way.Length() <= step ? end : at + Vector3.Normalize(way) * step;
            return Angles.Same(Transform.Position, end);
        }
        if (_share < 0) (_start, _share) = (at, 0);
        var height = Method == OffMeshLinkMoveMethod.CURVE ? Curve.At(_share) : Height * 4 * (_share - _share * _share);
        Transform.Position = Angles.Lerp(_start, end, _share) + new Vector3(0, height, 0);
        _share += Clock.Delta / Duration;
        return _share >= 1;
    }
}
