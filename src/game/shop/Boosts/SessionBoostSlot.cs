namespace Noxel.Boost.UI;

/// <summary>One pocket for a boost. A click, or the key with its number, uses it.</summary>
[UIController("UI/Panel/Location/pfBoostSlot@embeded")]
public abstract class SessionBoostSlot : SceneComponent
{
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [UIComponentBinding("ItemSlot")] private IconElement _icon = null!;
    [UIComponentBinding("Number")] private UILabel _numberLabel = null!;
    private BoostModel? _boost;
    private int _number;

    /// <summary>Null when the boost has been used up.</summary>
    public BoostModel? Boost
    {
        get => _boost;
        protected set
        {
            _boost = value;
            BoostIcon = value == null ? null : Boosts.Get(value.BoostId)?.IconId;
        }
    }

    public string? BoostIcon { set => _icon.Icon = value; }

    /// <summary>The number key that uses the boost.</summary>
    public int Number
    {
        set
        {
            _number = value;
            _numberLabel.Text = value.ToString();
        }
    }

    /// <summary>Hides the number while the boost is in use, since its key does nothing then.</summary>
    protected bool Busy { set => _numberLabel.Object.Active = !value; }

    /// <summary>Listeners added through this are removed when the pocket is destroyed.</summary>
    protected Listening Listening { get; } = new();
    [Inject] protected DescriptorCollection<BoostDescriptor> Boosts { get; private set; } = null!;

    /// <summary>Whether the pocket can be seen: the row of the tools may be shown in place of the boosts.</summary>
    private bool Shows => Object.ActiveInScene && ((RectTransform)Transform).Center.Y > 0;

    protected abstract void Use();

    protected override void OnDestroyed() => Listening.End();

    protected void Show(BoostModel boost)
    {
        Boost = boost;
        Listening.To<KeyboardWorldEvent>(_world.Require(), KeyboardWorldEvent.KEY_PRESSED, evt =>
        {
            if (evt.KeyCode == Key.Digit0 + _number && Shows) Object.Get<Button>()?.OnClick.Raise();
        });
    }

    [UIOnClick(null)]
    private void OnClick() => Use();
}

/// <summary>An empty pocket leads to the shop.</summary>
[UIController("UI/Panel/Location/pfBoostSlot@embeded")]
public sealed class ShopBoostSlot : SessionBoostSlot
{
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;

    protected override void Use() => _dialogManager.Require().Show<ShopDialog>(ShopDialog.START_TAB, ShopDialog.PANEL_BOOST);

    [UICreated]
    private void Init(BoostModel boost) => Show(boost);
}
