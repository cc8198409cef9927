/*
 * Keeps one chosen text out of a list, shows it and switches the two step buttons on or off.
 * Clicks, Index and Value all go through SetCurrentValue, which checks the text, stores it,
 * redraws and raises OnChanged. List and value may be set before the start, because Refresh does
 * nothing until OnStarted has run.
 */
namespace ZelkUI.Element.Widgets;

/// <summary>Steps through a list of texts with two buttons.</summary>
public sealed class HorizontalSelect : SceneComponent
{
    private Button _leftButton = null!, _rightButton = null!;
    private UILabel _currentText = null!;
    private List<string> _values = [];
    private string? _value;
    private bool _inited;

    public UiEvent OnChanged { get; set; } = new();

    public string? Value
    {
        get => _value;
        set => SetCurrentValue(value);
    }

    /// <summary>The list itself, not a copy. If a new list lacks the current value, its first value is chosen.</summary>
    public List<string> Values
    {
        get => _values;
        set => SetValues(value);
    }

    public int Index
    {
        // The position is looked up by text and the first match counts, so stepping needs a list
        // of distinct texts.
        get => _value == null ? -1 : _values.IndexOf(_value);
        set => SetCurrentIndex(value);
    }

    public void SetCurrentValue(string? value)
    {
        // An equal value leaves before the check, so null is accepted while nothing is chosen, and
        // OnChanged stays silent.
        if (value == _value) return;
        if (value == null || !_values.Contains(value)) throw new ArgumentException("Set current value error. Attempt to set invalid value=" + value);
        _value = value;
        Refresh();
        OnChanged.Raise();
    }

    public void SetValues(List<string> values)
    {
        if (values.Count == 0) throw new ArgumentException("No values to set.");
        _values = values;
        // Index already searches the new list. A value that is still there only needs a redraw,
        // since its neighbours may differ; otherwise Index is -1.
        if (Index >= 0) Refresh();
        else SetCurrentValue(values[0]);
    }

    public void SetCurrentIndex(int index)
    {
        if (index < 0 || index >= _values.Count) throw new ArgumentException("Index out of bounds. index=" + index);
        SetCurrentValue(_values[index]);
    }

    protected override void OnStarted()
    {
        _inited = true;
        _leftButton.OnClick.Add(StepLeft);
        _rightButton.OnClick.Add(StepRight);
        if (_values.Count == 0) return;
        // Written to the field directly, so this default raises no OnChanged.
        _value ??= _values[0];
        Refresh();
    }

    protected override void OnDestroyed()
    {
        _leftButton.OnClick.Remove(StepLeft);
        _rightButton.OnClick.Remove(StepRight);
    }

    private void StepLeft()
    {
        if (Index > 0) SetCurrentIndex(Index - 1);
    }

    private void StepRight()
    {
        if (Index + 1 < _values.Count) SetCurrentIndex(Index + 1);
    }

    private void Refresh()
    {
        if (!_inited) return;
        _currentText.StyledText = _value ?? "";
        _leftButton.Interactable = Index > 0;
        _rightButton.Interactable = Index < _values.Count - 1;
    }
}
