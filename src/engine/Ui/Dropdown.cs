namespace Engine;

/// <summary>Shows the chosen option, and all of them in a list that opens on a click.</summary>
public class Dropdown : Selectable, IPointerClick
{
    private int _wanted;
    private SceneObject? _list;

    public List<Option> Options { get; } = [];

    /// <summary>The index of the chosen option. It may be set before the options, and is limited to their number only when it is read.</summary>
    public int Value
    {
        get => Options.Count == 0 ? _wanted : Math.Clamp(_wanted, 0, Options.Count - 1);
        set
        {
            var before = Value;
            _wanted = value;
            if (Value == before) return;
            Refresh();
            OnChanged.Raise(Value);
        }
    }

    public bool IsOpen => _list != null;
    public UiEvent<int> OnChanged { get; } = new();

    /// <summary>Caption and image show the chosen option.</summary>
    public TextGraphic? Caption { get; set; }
    public Image? CaptionImage { get; set; }

    // The look of the open list. Its texts have the font, size and colour of the caption.
    public Sprite? ListSprite { get; set; }
    public Rgba ListColor { get; set; } = new(0.08f, 0.08f, 0.1f, 0.98f);
    public Rgba ChosenColor { get; set; } = new(1, 1, 1, 0.12f);
    public float ItemHeight { get; set; } = 56;
    public int MostVisible { get; set; } = 8;

    /// <summary>Must be called after the options have changed, to show the chosen one.</summary>
    public void Refresh()
    {
        var option = Value >= 0 && Value < Options.Count ? Options[Value] : new Option();
        if (Caption != null) Caption.Text = option.Text ?? "";
        if (CaptionImage == null) return;
        CaptionImage.OverrideSprite = option.Sprite;
        // Hide the whole object, so that layouts leave no room for it.
        CaptionImage.Object.Active = option.Sprite != null;
    }

    public virtual void OnPointerClick(PointerEvent? e)
    {
        if (!Answers(e)) return;
        if (IsOpen) Close();
        else Open();
    }

    public void Open()
    {
        if (IsOpen || Options.Count == 0) return;
        _list = DropdownList.Build(this);
    }

    public void Close()
    {
        if (!IsOpen) return;
        DropList();
        UiInput.Selected = Object;
    }

    internal override void OnRunning(bool running)
    {
        base.OnRunning(running);
        if (running) Refresh();
        else DropList();
    }

    internal void Choose(int value)
    {
        Close();
        Value = value;
    }

    private void DropList()
    {
        EngineObject.Destroy(_list);
        _list = null;
    }
}
