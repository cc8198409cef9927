namespace Engine;

/// <summary>Base of controls, which react to the pointer and can be selected with the keys.</summary>
public abstract class Selectable : SceneComponent, IPointerEnter, IPointerExit, IPointerDown, IPointerUp
{
    private const float FadeSeconds = 0.1f;

    private static readonly List<Selectable> _fading = [];

    private bool _interactable = true, _hovered, _pressed, _selected, _fresh;
    private Graphic? _target;

    /// <summary>If false, the control doesn't react to the pointer and the keys.</summary>
    public bool Interactable
    {
        get => _interactable;
        set
        {
            _interactable = value;
            Refresh();
        }
    }

    /// <summary>Enter presses this control, unless the player has selected another one with the keys.</summary>
    public bool AnswersEnter { get; set; }

    /// <summary>The graphic whose colour shows the state. If it is not set, the one on this object.</summary>
    public Graphic? Target
    {
        get => _target ??= Object.Get<Graphic>();
        set => _target = value;
    }

    // Factors on the target's colour. Values above 1 make it brighter.
    public Rgba NormalTint { get; set; } = Rgba.White;
    public Rgba HoverTint { get; set; } = new(1.25f, 1.25f, 1.25f);
    public Rgba PressedTint { get; set; } = new(0.8f, 0.8f, 0.8f);
    public Rgba SelectedTint { get; set; } = new(1.15f, 1.15f, 1.15f);
    public Rgba DisabledTint { get; set; } = new(0.6f, 0.6f, 0.6f, 0.6f);

    private Rgba Tint => !_interactable ? DisabledTint : _pressed ? PressedTint : _hovered ? HoverTint : _selected && KeyNavigation.InUse ? SelectedTint : NormalTint;

    public virtual void OnPointerEnter(PointerEvent e) => Change(ref _hovered, true);

    public virtual void OnPointerExit(PointerEvent e) => Change(ref _hovered, false);

    public virtual void OnPointerDown(PointerEvent e) => Change(ref _pressed, true);

    public virtual void OnPointerUp(PointerEvent e) => Change(ref _pressed, false);

    /// <summary>Whether the control reacts to this click; <paramref name="e"/> is null when the keyboard or code presses it.</summary>
    protected bool Answers(PointerEvent? e) => _interactable && e is not { Button: not PointerButton.Left };

    /// <summary>An arrow key was pressed; true when the control used it.</summary>
    internal virtual bool Step(int x, int y) => false;

    internal virtual void ChangeSelected(bool selected) => Change(ref _selected, selected);

    internal override void OnRunning(bool running)
    {
        if (running) KeyNavigation.Selectables.Add(this);
        else KeyNavigation.Selectables.Remove(this);
        if (!running && ReferenceEquals(UiInput.Selected, Object)) Guard.Call(() => UiInput.Selected = null, this);
        (_hovered, _pressed, _fresh) = (false, false, running);
        Refresh();
    }

    internal static void AdvanceFades()
    {
        var share = Clock.RealDelta / FadeSeconds;
        for (var i = _fading.Count - 1; i >= 0; i--)
        {
            var control = _fading[i];
            if (control.Alive && control.Target is { Alive: true } target)
            {
                target.Tint = control._fresh ? control.Tint : Approach(target.Tint, control.Tint, share);
                if (target.Tint != control.Tint) continue;
            }
            control._fresh = false;
            _fading.RemoveAt(i);
        }
    }

    internal static void Reset() => _fading.Clear();

    private static Rgba Approach(Rgba from, Rgba to, float by)
    {
        return new Rgba(One(from.R, to.R), One(from.G, to.G), One(from.B, to.B), One(from.A, to.A));

        float One(float a, float b) => a < b ? Math.Min(b, a + by) : Math.Max(b, a - by);
    }

    private void Change(ref bool field, bool value)
    {
        if (field == value) return;
        field = value;
        Refresh();
    }

    private void Refresh()
    {
        if (Object is not null && !_fading.Contains(this)) _fading.Add(this);
    }
}
