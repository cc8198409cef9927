using System.Numerics;

namespace Engine;

/// <summary>Shows the chosen option, and all of them in a list that opens on a click.</summary>
public class Dropdown : Selectable, IPointerClick
{
    private int _value;
    private SceneObject? _list;

    public List<Option> Options { get; } = [];

    public int Value
    {
        get => _value;
        set
        {
            value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
            if (_value == value) return;
            _value = value;
            Refresh();
            OnChanged.Raise(value);
        }
    }

    public bool IsOpen => _list != null;
    public UiEvent<int> OnChanged { get; } = new();

    /// <summary>Show the chosen option.</summary>
    public TextGraphic? Caption { get; set; }
    public Image? CaptionImage { get; set; }

    // The look of the list; its texts are set like the caption.
    public Sprite? ListSprite { get; set; }
    public Rgba ListColor { get; set; } = new(0.08f, 0.08f, 0.1f, 0.98f);
    public Rgba ChosenColor { get; set; } = new(1, 1, 1, 0.12f);
    public float ItemHeight { get; set; } = 56;
    public int MostVisible { get; set; } = 8;

    /// <summary>Shows the chosen option again after the options have changed.</summary>
    public void Refresh()
    {
        var option = _value < Options.Count ? Options[_value] : new Option();
        if (Caption != null) Caption.Text = option.Text ?? "";
        if (CaptionImage == null) return;
        CaptionImage.OverrideSprite = option.Sprite;
        CaptionImage.Enabled = option.Sprite != null;
    }

    public virtual void OnPointerClick(PointerEvent? e)
    {
        if (!Interactable) return;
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
        if (_list == null) return;
        SceneObject.Destroy(_list);
        _list = null;
        UiInput.Selected = Object;
    }

    internal override void Submit() => OnPointerClick(null);

    internal override bool Step(int x, int y)
    {
        if (IsOpen || y == 0 || !Interactable) return false;
        Value -= y;
        return true;
    }

    internal override void OnRunning(bool running)
    {
        base.OnRunning(running);
        if (running) Refresh();
        else if (_list != null) Close();
    }

    internal void Choose(int value)
    {
        Close();
        Value = value;
    }
}
