/*
 * Keeps an on/off state that clicks flip through `On`, which updates the mark before it tells the
 * listeners; `SetQuietly` does the same without telling them.
 */
namespace Engine;

/// <summary>A switch.</summary>
public class Toggle : Selectable, IPointerClick
{
    private bool _on;
    private Graphic? _mark;

    public bool On
    {
        get => _on;
        set
        {
            // Stops a listener that writes the same value back from raising the event again.
            if (_on == value) return;
            SetQuietly(value);
            OnChanged.Raise(value);
        }
    }

    /// <summary>Visible while the switch is on.</summary>
    public Graphic? Mark
    {
        get => _mark;
        set
        {
            // A mark assigned late takes on the current state at once.
            _mark = value;
            ShowMark();
        }
    }

    public UiEvent<bool> OnChanged { get; } = new();

    public void SetQuietly(bool on)
    {
        _on = on;
        ShowMark();
    }

    public virtual void OnPointerClick(PointerEvent? e)
    {
        if (Answers(e)) On = !On;
    }

    private void ShowMark()
    {
        if (_mark != null) _mark.Enabled = _on;
    }
}
