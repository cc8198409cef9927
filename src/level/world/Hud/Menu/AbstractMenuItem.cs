namespace Noxel.Location;

/// <summary>One thing that the player may do. Its button shows only while he can.</summary>
public abstract class AbstractMenuItem : SceneComponent
{
    [InjectComponent(LookupContext.CHILDREN)] private Button _button = null!;

    public Key InteractKey { get; private set; }

    /// <summary>The thing itself waits for this. So whoever only wants to use the thing does it, too, when nothing else can be done there.</summary>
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

    /// <summary>What a key does, so that whoever watches the button sees it, too.</summary>
    public void Press() => _button.OnClick.Raise();
}

/// <summary>Moves a thing on.</summary>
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

/// <summary>Moves a thing on that may wait for something else first.</summary>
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
