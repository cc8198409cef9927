/*
 * Gives each carried tool a controller that answers the tool and selection interfaces by
 * forwarding to two delegates on the same object. Init must run first: it adds both delegates and
 * hands them the model. The two subclasses extend Init and cast the model to their own type, so
 * that other code can ask what a floor tool turns into or how long a lock holds.
 */
namespace Noxel.Location;

/// <summary>A tool that the player can pick up.</summary>
public class DefaultToolObjectController : WorldObjectController<ToolModel>, IToolController, ISelectable
{
    /// <summary>
    /// Both delegates stay null until Init, so a forwarded call or property before it throws.
    /// </summary>
    private DefaultToolDelegate _toolDelegate = null!;
    private DefaultSelectableDelegate _selectableDelegate = null!;

    public SceneObject Target => _toolDelegate.Target;
    public ToolType ToolType => _toolDelegate.ToolType;
    public string ToolId => _toolDelegate.ToolId;
    public string IconId => _toolDelegate.IconId;
    public string InitionalContainerId => _toolDelegate.InitionalContainerId;
    public bool ApplyToTarget => _toolDelegate.ApplyToTarget;
    public bool DestroyAfterUse => _toolDelegate.DestroyAfterUse;
    public float ReactDistance => _selectableDelegate.ReactDistance;
    public bool Selected => _selectableDelegate.Selected;

    public bool SelectEnabled
    {
        get => _toolDelegate.SelectEnabled;
        set => _toolDelegate.SelectEnabled = value;
    }

    public bool ToolUsed
    {
        get => _toolDelegate.ToolUsed;
        set => _toolDelegate.ToolUsed = value;
    }

    public override void Init(ToolModel model)
    {
        base.Init(model);
        _toolDelegate = Object.Add<DefaultToolDelegate>();
        _toolDelegate.Init(model);
        _selectableDelegate = Object.Add<DefaultSelectableDelegate>();
        _selectableDelegate.Init(model);
    }

    public IPromise Use(IToolUsable toolUsable) => _toolDelegate.Use(toolUsable);

    public void SetPlayerToolMode() => _toolDelegate.SetPlayerToolMode();

    public void SetToolMode(SceneObject container) => _toolDelegate.SetToolMode(container);

    public void SetGroundMode() => _toolDelegate.SetGroundMode();

    public void Drop() => _toolDelegate.Drop();

    /// <summary>Like <see cref="Drop"/>, but only the player hears the tool fall, not the monster.</summary>
    public void DropUnheard() => _toolDelegate.DropUnheard();

    public void Select() => _selectableDelegate.Select();

    public void Deselect() => _selectableDelegate.Deselect();

    /// <summary>
    /// Two delegates have a say: the tool delegate holds the switch, the selectable delegate judges
    /// the distance. With SelectEnabled false the distance isn't even looked at, so a tool at
    /// distance 0 is still out of reach.
    /// </summary>
    public bool IsReachable(float distance) => SelectEnabled && _selectableDelegate.IsReachable(distance);
}

/// <summary>A tool that becomes something else when it is put on the floor.</summary>
public sealed class GroundToolObjectController : DefaultToolObjectController
{
    private GroundToolModel _model = null!;

    public string PhantomPrefabName => _model.PhantomPrefabName;
    public WorldObjectType ObjectTypeToCreate => _model.ObjectTypeToCreate;
    public string? InteractObjectName => _model.InteractObjectName;
    public float InteractObjectDistance => _model.InteractObjectDistance;

    public override void Init(ToolModel model)
    {
        // The cast comes before base.Init, so a model of another type throws before any delegate
        // is added, and _model is already set while the base initialises.
        _model = (GroundToolModel)model;
        base.Init(model);
    }
}

/// <summary>A lock that the player can put on a door.</summary>
public sealed class ToolDoorLockController : DefaultToolObjectController
{
    /// <summary>For how many seconds the lock holds a door.</summary>
    public float RestoreTimeLock { get; private set; }
    public bool BreakingAfterUse { get; private set; }

    public override void Init(ToolModel model)
    {
        base.Init(model);
        // Throws if the model isn't a lock's. Both values are copied here once, whereas
        // GroundToolObjectController reads its model at each access.
        var doorLock = (ToolDoorLockModel)model;
        (RestoreTimeLock, BreakingAfterUse) = (doorLock.RestoreTimeLock, doorLock.BreakingAfterUse);
    }
}
