namespace Noxel.Monster;

public enum WaypointStatus
{
    NONE = 0,
    BUSY = 1,
    CURRENT = 2,
}

/// <summary>A place on the monster's rounds, which are its patrol.</summary>
public sealed class WaypointController : WorldObjectController<WaypointModel>
{
    private WaypointStatus _status;
    private bool _installTrapEnabled;

    /// <summary>Shown by its colour, where waypoints are shown at all.</summary>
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

    /// <summary>What the monster tries here.</summary>
    public IWaypointInteractable? InteractObject => Model.InteractObject.OrNull()?.Get<IWaypointInteractable>();

    public Position Position => new(Transform);

    /// <summary>Off once a trap stands here.</summary>
    public bool InstallTrapEnabled
    {
        set => _installTrapEnabled = value;
    }

    public override void Init(WaypointModel model)
    {
        base.Init(model);
        _installTrapEnabled = model.InstallTrapEnabled;
    }

    /// <summary>Draws anew with each call.</summary>
    public bool CanInstallTrap() => _installTrapEnabled && Model.ProbabilityInstallTrap >= Rng.Below(100);
}
