/*
 * Keeps tabs in order, marks one as pressed and shows its page. Until OnStarted runs InitGroup,
 * AddTab and the toggle methods only record what was asked, while AddTabByIndex throws. InitGroup
 * takes in the tabs among the children, then the recorded ones, and makes the first selection.
 * Clicks, names and the start all select through ToggleTab, which updates the tabs and raises the
 * event.
 */
namespace ZelkUI.Element.Tab;

/// <summary>A bar of tabs, one of which is selected. Tabs that are added or selected before the group starts are remembered until then.</summary>
public sealed class TabGroup : SceneComponent
{
    private readonly List<TabElement> _tabItems = [];
    private readonly UiEvent<SceneObject> _onTabSelected = new();
    private readonly OrderedDictionary<SceneObject, bool> _deferredAddTabs = [];
    /// <summary>
    /// At most one of _deferredSelect and _deferredName is set: each early toggle clears the other,
    /// so the last call wins.
    /// </summary>
    private SceneObject? _selected, _deferredSelect;
    private string? _deferredName;
    private bool _inited;

    /// <summary>If true, no other tab can be selected.</summary>
    public bool Disabled { get; set; }

    public SceneObject? Selected => _selected.OrNull();

    /// <summary>A copy of the list.</summary>
    public List<TabElement> TabItems => [.. _tabItems];

    public void AddTab(SceneObject tab, bool selected)
    {
        // Looked up even before the start, so an object without a TabElement fails at this call
        // and not later in InitGroup.
        var element = ElementOf(tab);
        if (!_inited)
        {
            // Throws if the same object is already waiting.
            _deferredAddTabs.Add(tab, selected);
            return;
        }
        Attach(element, _tabItems.Count);
        if (selected) ToggleTab(tab);
    }

    public void AddTabByIndex(SceneObject tab, int index)
    {
        var element = ElementOf(tab);
        if (!_inited) throw new InvalidOperationException("Invalid state. Method call after init tab group.");
        // Taken out first, so a tab already in the group moves instead of being listed twice. The
        // index counts without it: in A, B, C, moving A to 2 gives B, C, A.
        _tabItems.Remove(element);
        Attach(element, index);
    }

    /// <summary>Selects a tab. For an object that is not in the group no tab is selected, but the event is raised all the same.</summary>
    public void ToggleTab(SceneObject tab)
    {
        if (!_inited)
        {
            (_deferredSelect, _deferredName) = (tab, null);
            return;
        }
        // Comes after the deferral, so an early choice is recorded even while disabled. If the
        // group is still disabled at the start, InitGroup's own selection stops here.
        if (Disabled) return;
        _selected = tab;
        // TabItems is a copy, so the list may change while pages are switched without breaking the
        // loop.
        foreach (var item in TabItems)
        {
            var selected = item.Object == tab;
            item.SetSelectionState(selected ? TabSelectionState.PRESSED : TabSelectionState.NORMAL);
            if (item.Content is { } content) content.Active = selected;
        }
        _onTabSelected.Raise(tab);
    }

    public void ToggleTabByName(string tabName)
    {
        // After the start an unknown name changes nothing and raises no event.
        if (!_inited) (_deferredSelect, _deferredName) = (null, tabName);
        else if (FindByName(tabName) is { } tab) ToggleTab(tab.Object);
    }

    /// <summary>Removes a tab and selects the first of the remaining ones.</summary>
    public void RemoveTab(string tabName)
    {
        if (FindByName(tabName) is not { } tab) return;
        _tabItems.Remove(tab);
        Destroy(tab.Object);
        // Runs even if the removed tab wasn't the selected one, so listeners may hear of a new
        // selection.
        if (_tabItems.Count > 0) ToggleTab(_tabItems[0].Object);
    }

    public void RemoveAllTabs()
    {
        foreach (var tab in _tabItems) Destroy(tab.OrNull()?.Object);
        _tabItems.Clear();
        _selected = null;
    }

    public void AddTabSelectListener(Action<SceneObject> handler) => _onTabSelected.Add(handler);

    public void RemoveTabSelectListener(Action<SceneObject> handler) => _onTabSelected.Remove(handler);

    public int FindTabIndex(TabElement tab) => _tabItems.IndexOf(tab);

    /// <summary>
    /// An index out of range gives null, including the -1 that FindTabIndex returns for an unknown
    /// tab.
    /// </summary>
    public TabElement? FindTabByIndex(int index) => _tabItems.ElementAtOrDefault(index);

    protected override void OnStarted() => InitGroup();

    private static TabElement ElementOf(SceneObject tab) => tab.Get<TabElement>() ?? throw new NullReferenceException("Incorrect tab element");

    private void InitGroup()
    {
        foreach (var tab in Object.AllInChildren<TabElement>()) Attach(tab, _tabItems.Count);
        foreach (var (added, selected) in _deferredAddTabs)
        {
            if (!added.Alive) continue;
            var tab = ElementOf(added);
            // A waiting tab that is also a child was attached by the loop above and would
            // otherwise be listed twice.
            if (!_tabItems.Contains(tab)) Attach(tab, _tabItems.Count);
            // If several were added as selected, the last one wins.
            if (selected) _selected = added;
        }
        _deferredAddTabs.Clear();
        // Must come before ToggleTab below, which would otherwise only record the choice again.
        _inited = true;
        if (_tabItems.Count == 0) return;
        var wanted = _deferredName == null ? _deferredSelect.OrNull() : FindByName(_deferredName)?.Object;
        // An early toggle comes first, then a tab added as selected, then the first tab. With A
        // and B, where B was added as selected, B is chosen, unless ToggleTab(A) was called before
        // the start. An early name that matches no tab falls through in the same way.
        ToggleTab(wanted ?? Selected ?? _tabItems[0].Object);
    }

    private void Attach(TabElement tab, int index)
    {
        _tabItems.Insert(index, tab);
        tab.TabGroup = this;
    }

    private TabElement? FindByName(string name) => _tabItems.Find(tab => tab.Name == name);
}
