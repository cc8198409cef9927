namespace Noxel.Monster;

public enum WaypointStatus
{
    NONE = 0,
    BUSY = 1,
    CURRENT = 2,
}

/// <summary>A place that the monster visits on its rounds.</summary>
public sealed class WaypointController : WorldObjectController<WaypointModel>
{
    private WaypointStatus _status;
    private bool _installTrapEnabled;

    /// <summary>Shown by the waypoint's colour, where waypoints are visible at all.</summary>
    public WaypointStatus Status
    {
        get => _status;
        set
        {
            _status = value;
            var renderer = Object.InChildren<Renderer>(inactive: true) ?? throw new ArgumentNullException(nameof(value), $"{Name} can't be seen");
            renderer.Material = value switch
            {
                WaypointStatus.BUSY => Model.BusyMaterial,
                WaypointStatus.CURRENT => Model.CurrentMaterial,
                _ => Model.DefaultMaterial,
            };
        }
    }

    /// <summary>The door or hiding place that the monster tries here.</summary>
    public IWaypointInteractable? InteractObject => Model.InteractObject.OrNull()?.Get<IWaypointInteractable>();

    public Position Position => new(Transform);

    /// <summary>False once a trap stands here.</summary>
    public bool InstallTrapEnabled
    {
        set => _installTrapEnabled = value;
    }

    public override void Init(WaypointModel model)
    {
        base.Init(model);
        _installTrapEnabled = model.InstallTrapEnabled;
    }

    /// <summary>Decided by chance, anew with each call.</summary>
    public bool CanInstallTrap() => _installTrapEnabled && Model.ProbabilityInstallTrap >= Rng.Below(100);
}
