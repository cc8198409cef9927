namespace Noxel.Location;

/// <summary>An action of the player. Its button is shown only while the action is possible.</summary>
public abstract class AbstractMenuItem : SceneComponent
{
    [InjectComponent(LookupContext.CHILDREN)] private Button _button = null!;

    public Key InteractKey { get; private set; }

    /// <summary>Whether the thing itself waits for this action. Then the key for using things does it, too, unless that key can do something else.</summary>
    public virtual bool IsWanted => false;

    [Inject] protected SelectService SelectService { get; private set; } = null!;

    public virtual void Init(MenuItemData data)
    {
        this.InjectComponents();
        InteractKey = data.KeyCode;
        _button.OnClick.Add(Interact);
    }

    public abstract void Interact();

    public abstract bool IsVisible();

    public void UpdateState() => Object.Active = IsVisible();

    /// <summary>Called when the key is pressed. It clicks the button, so that listeners of the button, such as the tutorial, notice it as well.</summary>
    public void Press() => _button.OnClick.Raise();
}

/// <summary>Moves a thing to its next state.</summary>
public sealed class StateMenuItem : AbstractMenuItem
{
    private StateMenuItemData _data = null!;

    private SelectableStateObjectController? Thing => SelectService.GetSelectedComponent<SelectableStateObjectController>();

    public override void Init(MenuItemData data)
    {
        base.Init(data);
        _data = (StateMenuItemData)data;
    }

    public override bool IsVisible() => Thing is { Selected: true } thing && thing.ObjectType == _data.ObjectType && thing.ObjectState == _data.State;

    public override void Interact()
    {
        if (IsVisible()) Thing!.MoveToNextState();
    }
}

/// <summary>Moves a thing to its next state, unless it still waits for a tool or another thing.</summary>
public sealed class StateInteractMenuItem : AbstractMenuItem
{
    private StateMenuItemData _data = null!;

    private StateInteractObjectController? Thing => SelectService.GetSelectedComponent<StateInteractObjectController>();

    public override void Init(MenuItemData data)
    {
        base.Init(data);
        _data = (StateMenuItemData)data;
    }

    public override bool IsVisible() => Thing is { Selected: true } thing && thing.ObjectType == _data.ObjectType && thing.CanInteract()
        && thing.CurrentObjectState == _data.State;

    public override void Interact() => Thing?.Interact();
}
