using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>A field to type one line of text. While it is selected, it has the keyboard.</summary>
public class InputField : Selectable, IPointerClick
{
    private const float BlinkSeconds = 0.5f;

    private string _text = "";
    private Graphic? _placeholder;
    private TextGraphic? _label;
    private Image? _caret;
    private int _at;
    private float _shift;
    private float _typedTime;

    public string Text
    {
        get => _text;
        set => Write(value ?? "", (value ?? "").Length);
    }

    /// <summary>Most characters; zero for no limit.</summary>
    public int Limit { get; set; }

    /// <summary>Visible while there is no text.</summary>
    public Graphic? Placeholder
    {
        get => _placeholder;
        set
        {
            _placeholder = value;
            Show();
        }
    }

    /// <summary>Shows the text. If it is not set, the first text below this object that is not the placeholder.</summary>
    public TextGraphic? Label
    {
        get => _label ??= Object.AllInChildren<TextGraphic>(inactive: true).Find(text => text != _placeholder);
        set
        {
            _label = value;
            Show();
        }
    }

    public bool Editing { get; private set; }

    /// <summary>Raised on each change, also on each typed character.</summary>
    public UiEvent<string> OnChanged { get; } = new();
    public UiEvent<string> OnEndEdit { get; } = new();

    /// <summary>Raised when Enter ends the typing, after <see cref="OnEndEdit"/>.</summary>
    public UiEvent<string> OnSubmit { get; } = new();

    /// <summary>Selects the field, so that the player can type.</summary>
    public void Select()
    {
        if (!Interactable) return;
        UiInput.Selected = Object;
        Begin();
    }

    public void OnPointerClick(PointerEvent? e)
    {
        Select();
        if (e != null && Editing) MoveCaret(CaretAt(e.Position));
    }

    internal override void ChangeSelected(bool selected)
    {
        base.ChangeSelected(selected);
        if (selected && Interactable) Begin();
        else End();
    }

    /// <summary>Reads the keys and letters typed in this frame.</summary>
    internal void ReadKeys()
    {
        if (!Interactable || CanvasTree.LayerOf(Object) == null)
        {
            End();
            return;
        }
        foreach (var rune in Keys.Typed.EnumerateRunes())
        {
            if (!Rune.IsControl(rune) && (Limit <= 0 || _text.Length + rune.Utf16SequenceLength <= Limit))
                Write(_text.Insert(_at, rune.ToString()), _at + rune.Utf16SequenceLength);
        }
        if (Keys.Struck(Key.Backspace) && _at > 0) Write(_text.Remove(Before(_at), _at - Before(_at)), Before(_at));
        if (Keys.Struck(Key.Delete) && _at < _text.Length) Write(_text.Remove(_at, After(_at) - _at), _at);
        if (Keys.Struck(Key.Left)) MoveCaret(Before(_at));
        if (Keys.Struck(Key.Right)) MoveCaret(After(_at));
        if (Keys.Struck(Key.Home)) MoveCaret(0);
        if (Keys.Struck(Key.End)) MoveCaret(_text.Length);
        if (Keys.Struck(Key.Enter) || Keys.Struck(Key.Escape) || Keys.Struck(Key.Tab)) End();
        else PlaceCaret();
        if (Keys.Struck(Key.Enter)) OnSubmit.Raise(_text);
    }

    internal override void OnRunning(bool running)
    {
        base.OnRunning(running);
        if (!running)
        {
            Guard.Call(End, this);
            return;
        }
        if (Object.Get<ClipArea>() == null) Object.Add<ClipArea>();
        Show();
    }

    private void Begin()
    {
        if (Editing) return;
        Editing = Keys.Typing = true;
        MoveCaret(_text.Length);
        Show();
    }

    private void End()
    {
        if (!Editing) return;
        Editing = Keys.Typing = false;
        Shift(0);
        Show();
        OnEndEdit.Raise(_text);
    }

    private void Write(string text, int at)
    {
        if (Limit > 0 && text.Length > Limit) text = text[..Limit];
        var changed = text != _text;
        (_text, _at, _typedTime) = (text, Math.Min(at, text.Length), Clock.RealTime);
        if (!changed) return;
        Show();
        OnChanged.Raise(text);
    }

    /// <summary>Where the character before this index begins. A character may consist of several chars, for example a letter with an accent.</summary>
    private int Before(int at)
    {
        var start = 0;
        while (After(start) < at) start = After(start);
        return start;
    }

    private int After(int at) => at + StringInfo.GetNextTextElementLength(_text.AsSpan(at));

    private void MoveCaret(int at) => (_at, _typedTime) = (Math.Clamp(at, 0, _text.Length), Clock.RealTime);

    private void Show()
    {
        if (Object is null) return;
        if (Label is { } label) label.Text = _text;
        if (_placeholder != null) _placeholder.Enabled = _text.Length == 0;
        if (!Editing && _caret != null) _caret.Enabled = false;
        else if (Editing) PlaceCaret();
    }

    private float CaretX(int at) => Label?.Measure(_text[..at] + "|") is { } layout ? layout.Characters[^1].X : 0;

    private int CaretAt(Vector2 pixel)
    {
        if (Label?.Rectangle is not { } rect) return _text.Length;
        var x = rect.ToLocal(new Vector3(pixel, 0)).X - rect.Rect.Left;
        var at = 0;
        while (at < _text.Length && (CaretX(at) + CaretX(After(at))) / 2 < x) at = After(at);
        return at;
    }

    private void PlaceCaret()
    {
        if (Label is not { Rectangle: { } rect } label) return;
        // The caret needs a single line that starts at the left.
        (label.Wrap, label.Overflow, label.Align) = (false, Overflow.None, TextAnchor.MiddleLeft);
        _caret ??= NewCaret(rect);
        _caret.Color = label.Color;
        _caret.Enabled = (Clock.RealTime - _typedTime) % (2 * BlinkSeconds) < BlinkSeconds;
        var caret = _caret.Rectangle!;
        caret.SizeDelta = new Vector2(MathF.Max(2, label.Size / 12), label.Size * 1.2f);
        var x = CaretX(_at);
        caret.AnchoredPosition = new Vector2(x, 0);
        // A text that is longer than the field slides, so that the caret stays in view.
        Shift(Math.Max(Math.Min(_shift, x), Math.Max(0, x + caret.SizeDelta.X - rect.Size.X)));
    }

    private void Shift(float by)
    {
        if (by == _shift || Label?.Rectangle is not { } rect) return;
        rect.AnchoredPosition += new Vector2(_shift - by, 0);
        _shift = by;
    }

    private static Image NewCaret(RectTransform label)
    {
        var caret = new SceneObject("Caret", true);
        var rect = (RectTransform)caret.Transform;
        rect.SetParent(label, false);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new Vector2(0, 0.5f), new Vector2(0, 0.5f), new Vector2(0, 0.5f));
        var image = caret.Add<Image>();
        image.TakesHits = false;
        return image;
    }
}
