/*
 * Feeds labels and sprites to a Dropdown and shows with one or two arrow objects whether it is
 * open. The SetOptions overloads replace _labels and _icons together and redraw through
 * DrawOptions, at once or, for icon names, after the last icon has arrived. OnUpdate compares the
 * dropdown's open state with _expanded and changes the arrows when they differ. A changed choice
 * passes through OnDropdownChanged to OnValueChanged.
 */
namespace ZelkUI.Element.Widgets;

/// <summary>Fills a dropdown with texts, pictures or both, and turns its arrow.</summary>
public sealed class AdvancedDropDown : SceneComponent, IResourceDataSourceProvider
{
    /// <summary>
    /// Pi radians about the X axis is half a turn, which makes an arrow that points up point down.
    /// </summary>
    private static readonly Quaternion _upsideDown = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI);

    private List<Sprite?> _icons = [];
    private List<string> _labels = [];
    private SceneObject? _arrowExpand, _arrowCollapse;
    private Dropdown _dropdown = null!;
    private bool _expanded;

    /// <summary>Raised with the index of the chosen option.</summary>
    public event Action<int>? OnValueChanged;
    public event Action? OnOptionsUpdated;

    /// <summary>
    /// Must be set before SetOptions gets any icon names; the other overloads don't use it.
    /// </summary>
    public IResourceDataSource DataSource { get; set; } = null!;

    public int SelectedIndex
    {
        get => _dropdown.Value;
        set => _dropdown.Value = value;
    }

    public void SetOptions(IReadOnlyList<string> labels) => SetOptions(labels, []);

    public void SetOptions(IReadOnlyList<Sprite> icons) => SetOptions([], icons);

    /// <summary>
    /// Labels and icons are paired by position, which relies on Keys and Values running in the same
    /// order.
    /// </summary>
    public void SetOptions(IReadOnlyDictionary<string, Sprite> options) => SetOptions(options.Keys, options.Values);

    /// <summary>Sets labels together with the names of their icons. The old options stay until all icons are loaded.</summary>
    public void SetOptions(IReadOnlyDictionary<string, string> options)
    {
        // Filled with nulls up front, so icons may arrive in any order and still land beside their
        // label. The list's identity also tells this call from a later one.
        var icons = new List<Sprite?>(new Sprite?[options.Count]);
        (_labels, _icons) = ([.. options.Keys], icons);
        // The full count is set before the first request, in case the source answers at once: with
        // three options the first answer leaves 2, so drawing still waits for the rest.
        var missing = options.Count;
        // Without options no callback would come to draw the empty list.
        if (missing == 0) DrawOptions();
        foreach (var (index, name) in options.Values.Index())
        {
            DataSource.LoadData<Sprite>(name, icon =>
            {
                icons[index] = icon;
                // Other options may have been set meanwhile.
                if (--missing == 0 && icons == _icons && !this.IsDestroyed()) DrawOptions();
            });
        }
    }

    protected override void OnCreated() => _dropdown.OnChanged.Add(OnDropdownChanged);

    protected override void OnUpdate()
    {
        if (_dropdown.IsOpen == _expanded) return;
        _expanded = _dropdown.IsOpen;
        UpdateArrows();
    }

    protected override void OnDestroyed() => _dropdown.OnChanged.Remove(OnDropdownChanged);

    private void SetOptions(IEnumerable<string> labels, IEnumerable<Sprite?> icons)
    {
        (_labels, _icons) = ([.. labels], [.. icons]);
        DrawOptions();
    }

    private void OnDropdownChanged(int index)
    {
        OnValueChanged?.Invoke(index);
        UpdateArrows();
    }

    private void UpdateArrows()
    {
        // Without an expand arrow nothing is shown. If it is the only arrow, it is turned over; if
        // there are two, one is hidden while the other is visible.
        if (_arrowExpand == null) return;
        if (_arrowCollapse == null)
        {
            _arrowExpand.Transform.LocalRotation = _expanded ? _upsideDown : Quaternion.Identity;
            return;
        }
        _arrowCollapse.Active = _expanded;
        _arrowExpand.Active = !_expanded;
    }

    private void DrawOptions()
    {
        _dropdown.Options.Clear();
        // The longer list sets the number of options and the shorter is padded with null: 3 labels
        // and 1 icon give 3 options, the last two without a picture.
        for (var i = 0; i < Math.Max(_labels.Count, _icons.Count); i++) _dropdown.Options.Add(new Option(_labels.ElementAtOrDefault(i), _icons.ElementAtOrDefault(i)));
        _dropdown.Refresh();
        OnOptionsUpdated?.Invoke();
    }
}
