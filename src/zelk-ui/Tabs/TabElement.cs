namespace ZelkUI.Element.Tab;

/// <summary>One tab with its page. Its animator shows the state.</summary>
public sealed class TabElement : Selectable, IPointerClick
{
    private SceneObject? _content, _label;
    private Animator? _animator;
    private TabSelectionState _selectionState, _defferSelection;
    private bool _pointerOut;

    /// <summary>Set by the group that takes the tab in.</summary>
    public TabGroup? TabGroup { get; internal set; }

    /// <summary>Raised after each click.</summary>
    public UiEvent OnPointerUpEvent { get; } = new();

    /// <summary>The page; visible while the tab is selected.</summary>
    public SceneObject? Content
    {
        get => _content.OrNull();
        set => _content = value;
    }

    public string? Label
    {
        get => ObjectText.Read(_label ??= Object);
        set => ObjectText.Write(_label ??= Object, value);
    }

    public TabSelectionState SelectionState
    {
        set
        {
            if (_selectionState != TabSelectionState.NORMAL) _animator!.SetBool(_selectionState.GetName(), false);
            _selectionState = value;
            if (value != TabSelectionState.NORMAL) _animator!.SetBool(value.GetName(), true);
        }
    }

    /// <summary>A hidden tab remembers the state and shows it when it appears.</summary>
    public void SetSelectionState(TabSelectionState state)
    {
        if (_animator is { Alive: true, Controller: not null, Object.ActiveInScene: true }) SelectionState = state;
        else _defferSelection = state;
    }

    public void TabClick()
    {
        TabGroup?.ToggleTab(Object);
        OnPointerUpEvent.Raise();
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        Highlight();
    }

    public override void OnPointerEnter(PointerEvent e)
    {
        base.OnPointerEnter(e);
        _pointerOut = false;
        Highlight();
    }

    public override void OnPointerExit(PointerEvent e)
    {
        base.OnPointerExit(e);
        _pointerOut = true;
        EndHighlight();
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        if (e.Dragging) EndHighlight();
        else if (!_pointerOut) TabClick();
    }

    /// <summary>Only for the keyboard, which sends no event. For the mouse, <see cref="OnPointerUp"/> has already done this.</summary>
    public void OnPointerClick(PointerEvent? e)
    {
        if (e == null) TabClick();
    }

    protected override void OnEnabled()
    {
        // Show the state that the tab got while it was hidden. This also clears the animator's flag of the state before.
        var state = _defferSelection;
        _defferSelection = TabSelectionState.NORMAL;
        SetSelectionState(state);
    }

    protected override void OnDisabled() => _defferSelection = _selectionState;

    private void Highlight()
    {
        if (_selectionState == TabSelectionState.NORMAL) SetSelectionState(TabSelectionState.HIGHLIGHTED);
    }

    private void EndHighlight()
    {
        if (_selectionState == TabSelectionState.HIGHLIGHTED) SetSelectionState(TabSelectionState.NORMAL);
    }
}
