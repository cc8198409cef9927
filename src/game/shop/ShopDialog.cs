/*
 * Builds the shop from the categories the caller asks for and shows one tab's content at a time.
 * Init creates a panel per category; each loaded panel is hidden, remembered and given a tab, and
 * the buttons tab follows once the panels are loaded. Tabs and content are matched by name: a
 * category panel and its tab share one name, and selecting a tab activates the panel with that
 * name. The buttons panel is part of the dialog itself and is switched by BUTTONS_TAB.
 */
namespace Noxel.Shop.UI;

/// <summary>The shop, with a tab for each category of items, and one for buttons if the player can get some there.</summary>
[UIController("UI/Shop/Dialog/pfShopDialog@embeded")]
public sealed class ShopDialog : StandardDialog
{
    /// <summary>
    /// The PANEL constants say what the shop contains; the TAB constants say which tab is opened
    /// first.
    /// </summary>
    public const string PANEL_BUTTONS = "Buttons";
    public const string PANEL_BOOST = "boost";
    public const string PANEL_ALL = "All";
    public const string BUTTONS_TAB = "Buttons";
    /// <summary>
    /// Must equal a category's name followed by ShopCategoryName: "boost" and "ShopCategory" give
    /// this value.
    /// </summary>
    public const string START_TAB = "boostShopCategory";
    public const string SKIN_TAB = "skinShopCategory";
    private const string ButtonsContainer = "ButtonsContainer";
    private const string CategoryTabGroup = "TabContainer";
    private const string ShopCategoryName = "ShopCategory";

    private readonly List<ShopCategoryPanel> _categories = [];
    [Inject] private UIService _uiService = null!;
    [Inject] private ShopDescriptor _shopDescriptor = null!;
    [Inject] private DropFinishPositionFinder _dropFinishPositionFinder = null!;
    [Inject] private ButtonsShopService _buttonsShopService = null!;
    [Inject] private BonusLifeDescriptor _bonusLifeDescriptor = null!;
    [Inject] private L10nService _l10nService = null!;
    [UIComponentBinding(ButtonsContainer, true)] private BuyButtonsItemsPanel ButtonsPanel { get; set; } = null!;
    [UIComponentBinding("ResourcePanel", true)] private ResourcePanel ResourcePanel { get; set; } = null!;
    [UIComponentBinding(CategoryTabGroup)] private TabGroup _tabs = null!;
    [UIObjectBinding("ContentContainer")] private SceneObject _content = null!;
    [UIComponentBinding("OneMoreDay")] private UILabel _oneMoreDay = null!;
    /// <summary>
    /// The tab to select on opening, and the one selected now; the latter stays empty until the
    /// first selection.
    /// </summary>
    private string _initTab = "", _currentTab = "";

    /// <summary>Whether the shop was opened only to get buttons.</summary>
    public bool OnlyMoney { get; private set; }

    /// <param name="includePanels"><see cref="PANEL_ALL"/>, <see cref="PANEL_BUTTONS"/>, or names of categories with commas between them.</param>
    [UICreated]
    private void Init(string initTab, string includePanels)
    {
        _initTab = initTab;
        OnlyMoney = includePanels == PANEL_BUTTONS;
        // Tells the drop animation where buttons should fly while the shop is shown.
        _dropFinishPositionFinder.RegisterContainerForDrop(DropType.BUTTONS, ResourcePanel.ButtonsPanel);
        // Hidden until OnTabSelected finds the buttons tab chosen.
        ButtonsPanel.Object.Active = false;
        _oneMoreDay.Text = _l10nService.Message("#shop_oneMoreDay", new Dictionary<string, string> { ["price"] = $"{_bonusLifeDescriptor.Price}" });
        // PANEL_BUTTONS is no category name but a mode of its own, so it is handled before the
        // names are split.
        var categories = OnlyMoney ? [] : Choose(includePanels);
        _uiService.Create(UiCollectionModel.Create<ShopCategoryPanel>(categories)
            .Container(_content)
            .Name<ShopCategoryDescriptor>(category => category.Name + ShopCategoryName)
            .LoadItemCallback<ShopCategoryPanel>(AddCategory)
            .LoadAllCallback(() =>
            {
                // Waits for the categories so that the buttons tab is requested after theirs.
                if (_buttonsShopService.IsOpen) CreateTab(BUTTONS_TAB);
            })).Done();
    }

    private List<ShopCategoryDescriptor> Choose(string includePanels)
    {
        // "skin,decor" gives two names. They are compared exactly, so a space after the comma
        // would keep a category out. The order of tabs comes from the descriptor, not from this
        // text.
        var names = includePanels.Split(',');
        return _shopDescriptor.ShopCategoryDescriptors.FindAll(category => includePanels == PANEL_ALL || names.Contains(category.Name));
    }

    private void AddCategory(ShopCategoryPanel category)
    {
        _categories.Add(category);
        // Loaded panels start hidden; otherwise several categories would show at once in the same
        // container.
        category.Object.Active = false;
        CreateTab(category.Name);
    }

    /// <summary>
    /// Creates a tab and selects it if it is the one asked for in Init. An error is thrown on only
    /// while the dialog is alive, as closing it during loading can make the creation fail.
    /// </summary>
    private void CreateTab(string tabName) =>
        _uiService.Create<ShopTabButton>(UiModel.Create<ShopTabButton>(tabName).Container(_tabs)).Done(
            tab => _tabs.AddTab(tab.Object, tabName == _initTab),
            error =>
            {
                if (Alive) throw error;
            });

    [UIOnTab(CategoryTabGroup)]
    private void OnTabSelected(TabElement tab)
    {
        // Selecting the current tab again changes nothing.
        if (_currentTab == tab.Name) return;
        _currentTab = tab.Name;
        ButtonsPanel.Object.Active = _currentTab == BUTTONS_TAB;
        // The label names the price of a bonus life, and gives way to the offers for buttons.
        _oneMoreDay.Object.Active = _currentTab != BUTTONS_TAB;
        foreach (var category in _categories) category.Object.Active = category.Name == _currentTab;
    }

    [UIOnClick("CloseButton")]
    private void OnCloseClick() => Hide();
}

/// <summary>
/// Takes its object name from the tab name, because ShopDialog recognizes the selected tab by it;
/// the same name forms the text key, such as #dlgShop_ButtonsTab.
/// </summary>
[UIController("UI/Shop/Tab/pfShopTab@embeded")]
public sealed class ShopTabButton : SceneComponent
{
    [Inject] private L10nService _l10nService = null!;
    [UIComponentBinding("TextNormal")] private UILabel _text = null!;

    [UICreated]
    private void Init(string tabName)
    {
        Object.Name = tabName;
        _text.Text = _l10nService.Message($"#dlgShop_{tabName}Tab");
    }
}
