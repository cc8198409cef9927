/*
 * Joins the state changes of StateObjectController to selection by the player, which is forwarded
 * to a DefaultSelectableDelegate on the same object. Init creates that delegate, so it must run
 * before any selection member is used. Both ways to change the state call the base class first and
 * then check whether selection has to end.
 */
namespace Noxel.Location;

/// <summary>A thing with states that the player can select: a lamp, a lever, a drawer.</summary>
public class SelectableStateObjectController : StateObjectController, ISelectable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SelectableStateObjectController>();

    private DefaultSelectableDelegate _selectableDelegate = null!;

    public float ReactDistance => _selectableDelegate.ReactDistance;
    public SceneObject Target => _selectableDelegate.Target;
    public bool Selected => _selectableDelegate.Selected;

    public override void Init(StateModel model)
    {
        // Added before base.Init, which can announce the default state: whoever reacts to that
        // event already finds a delegate to ask.
        _selectableDelegate = Object.Add<DefaultSelectableDelegate>();
        _selectableDelegate.Init(model);
        base.Init(model);
    }

    public void Select() => _selectableDelegate.Select();

    public void Deselect() => _selectableDelegate.Deselect();

    public bool IsReachable(float distance) => _selectableDelegate.IsReachable(distance);

    public override void MoveToNextState()
    {
        base.MoveToNextState();
        TryDisableSelectDelegate();
    }

    public override void ChangeState(string objectName, ObjectState objectState)
    {
        base.ChangeState(objectName, objectState);
        TryDisableSelectDelegate();
    }

    /// <summary>Prevents the player from selecting a thing that has no more use in its last state.</summary>
    public void TryDisableSelectDelegate()
    {
        // Tests the state the thing is in now, not the one requested, so a refused change before
        // the last state leaves it selectable.
        if (!Model.NeedToDisableAfterUse || !IsLastState(ObjectState)) return;
        _logger.Debug($"{Object.Name} has reached its last state and can't be selected any more");
        DisableSelectableDelegate();
    }

    public void DisableSelectableDelegate()
    {
        _selectableDelegate.Active = false;
        _selectableDelegate.Selected = false;
    }
}
