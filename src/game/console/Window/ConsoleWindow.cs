/*
 * Drives the open console once per update: waiting log lines are printed, the toggle key is
 * judged, keys are read, then the hint, layout and labels are brought up to date. Text enters
 * through Print into the scrollback, and Show copies the visible part of its rows into a stack of
 * labels. Typed lines go to the command table shared with ConsoleHelp, whose failures are printed
 * or logged. Steps that alter what is visible only set _changed, so several of them in one update
 * cost a single redraw, and a closed window draws nothing.
 */
namespace Noxel.Console;

/// <summary>
/// The developer console, which F1 opens above the game. While it is open it takes keyboard and pointer, but the game goes on.
/// </summary>
public sealed class ConsoleWindow : SceneComponent, IScroll
{
    private const Key ToggleKey = Key.F1;
    private const float LetterSize = 20;
    private const int WheelRows = 3;
    private const float SmallestScale = 0.8f;
    private const string Prompt = "› ";
    private const string Keyboard = "Tab completes   Up and Down bring earlier lines   PageUp and PageDown scroll   help lists the commands   F1 closes";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger("Console");

    private static readonly Dictionary<LineKind, Rgba> _colors = new()
    {
        [LineKind.Said] = new Rgba(0.87f, 0.82f, 0.72f),
        [LineKind.Typed] = new Rgba(1, 0.96f, 0.84f),
        [LineKind.Warning] = new Rgba(0.91f, 0.68f, 0.33f),
        [LineKind.Error] = new Rgba(0.93f, 0.45f, 0.36f),
    };

    private readonly Scrollback _scrollback = new();
    private readonly CommandHistory _history = new();
    private readonly List<PlainText> _labels = [];
    private ConsoleLog _log = null!;
    private List<string> _choices = [];
    private SceneObject? _selectedBefore;
    private Vector2 _laidOut;
    private int _choice;
    /// <summary>
    /// Rows hidden beneath the lowest label: 0 follows the newest output, larger values look
    /// further back.
    /// </summary>
    private int _rowsBelow;
    private bool _changed;
    private bool _keyHeld;
    private string? _advised;

    public SceneObject Window { get; private set; } = null!;

    /// <summary>The area above the input line, filled with as many labels as fit.</summary>
    public RectTransform Rows { get; private set; } = null!;
    public RectTransform Bar { get; private set; } = null!;
    public InputField Input { get; private set; } = null!;
    public TextGraphic Hint { get; private set; } = null!;

    public bool Opened
    {
        get => Window.Active;
        set
        {
            // Opening twice would store the console's own input field in _selectedBefore, and
            // closing could not give the focus back.
            if (value == Window.Active) return;
            if (value) Open();
            else Close();
        }
    }

    public void OnScroll(PointerEvent e) => Scroll(Math.Sign(e.Scroll.Y) * WheelRows);

    protected override void OnCreated()
    {
        _log = new ConsoleLog();
        Input.OnEndEdit.Add(_ =>
        {
            // Enter and other keys of the console end the typing in an input field, so the focus has to be taken back.
            if (Opened && UiInput.Selected == Input.Object) Input.Select();
        });
    }

    protected override void OnUpdate()
    {
        while (_log.TryTake(out var line)) Print(line);
        // A key that stays down since the last update doesn't count again, so holding it toggles
        // the console once.
        var struck = Keys.Struck(ToggleKey) && !_keyHeld;
        _keyHeld = Keys.HeldWhileTyping(ToggleKey);
        if (struck) Opened = !Opened;
        else if (Opened) ReadKeys();
        if (!Opened) return;
        if (UiInput.Selected != Input.Object) Input.Select();
        Keys.Typing = true;
        Advise();
        Fit();
        if (_changed) Show();
    }

    protected override void OnDestroyed()
    {
        if (Opened) Keys.Typing = false;
        _log.Dispose();
    }

    /// <summary>
    /// Cuts the first text from its end until each text starts with it: "hello" and "help" give
    /// "hel". The list must not be empty. Case is ignored, and the result has that of the first
    /// text.
    /// </summary>
    private static string CommonStart(List<string> texts)
    {
        var start = texts[0];
        foreach (var text in texts)
            while (!text.StartsWith(start, StringComparison.OrdinalIgnoreCase))
                start = start[..^1];
        return start;
    }

    private void Open()
    {
        _selectedBefore = UiInput.Selected;
        // Dragging the pointer over the console must not turn the player's view.
        GestureHost.Blocking.Add(typeof(ConsoleWindow));
        Window.Active = true;
        Pointer.Captured = false;
        Input.Select();
        _changed = true;
    }

    private void Close()
    {
        // Inactive first: the end-edit listener then sees a closed console and leaves the focus
        // alone.
        Window.Active = false;
        UiInput.Selected = _selectedBefore.OrNull();
        _selectedBefore = null;
    }

    private void ReadKeys()
    {
        if (Keys.Struck(Key.Escape)) Opened = false;
        else if (Keys.Struck(Key.Enter)) Run();
        else if (Keys.Struck(Key.Tab)) Complete(Keys.HeldWhileTyping(Key.LeftShift) || Keys.HeldWhileTyping(Key.RightShift) ? -1 : 1);
        else if (Keys.Struck(Key.Up)) Input.Text = _history.Move(-1, Input.Text);
        else if (Keys.Struck(Key.Down)) Input.Text = _history.Move(1, Input.Text);
        else if (Keys.Struck(Key.PageUp)) Scroll(_labels.Count - 1);
        else if (Keys.Struck(Key.PageDown)) Scroll(1 - _labels.Count);
    }

    private void Run()
    {
        var line = Input.Text.Trim();
        Input.Text = "";
        if (line.Length == 0) return;
        _history.Add(line);
        // Back to the newest rows, so that Print doesn't hold the view and the typed line is in
        // sight.
        _rowsBelow = 0;
        Print(new ConsoleLine(Prompt + line, LineKind.Typed));
        try
        {
            ConsoleHelp.Commands.Run(line);
        }
        catch (FormatException error)
        {
            Print(new ConsoleLine(error.Message, LineKind.Error));
        }
        catch (Exception error)
        {
            _logger.Error("The command failed", error);
        }
    }

    /// <summary>Completes the typed word as far as all choices agree. After that each call shows the next choice.</summary>
    private void Complete(int step)
    {
        var typed = Input.Text;
        // Goes on cycling only if the input still shows the last choice offered. Otherwise, as
        // after an edit, the choices are searched anew.
        if (_choices.Count == 0 || _choice < 0 || _choices[_choice] != typed)
        {
            _choices = ConsoleHelp.Commands.Complete(typed);
            _choice = step > 0 ? -1 : 0;
            if (_choices.Count == 0) return;
            if (_choices.Count == 1)
            {
                Input.Text = _choices[0] + " ";
                return;
            }
            if (CommonStart(_choices) is var start && start.Length > typed.Length)
            {
                Input.Text = start;
                return;
            }
        }
        // Adding the count keeps the index from turning negative: with 3 choices, Shift+Tab goes
        // from 0 to (0 - 1 + 3) % 3 = 2, the last.
        _choice = (_choice + step + _choices.Count) % _choices.Count;
        Input.Text = _choices[_choice];
    }

    /// <summary>Shows below the input line what can be typed next.</summary>
    private void Advise()
    {
        if (_advised == Input.Text) return;
        _advised = Input.Text;
        var name = _advised.TrimStart().Split(' ')[0];
        if (name.Length == 0)
        {
            Hint.Text = Keyboard;
            return;
        }
        // Keeps the last word of each completed line, as "true" of "flag true". Without a blank
        // LastIndexOf gives -1, and the whole line stays.
        var words = ConsoleHelp.Commands.Complete(_advised).Select(line => line[(line.LastIndexOf(' ') + 1)..]);
        var command = ConsoleHelp.Commands.Find(name);
        Hint.Text = (command == null ? "" : $"{command.Usage}   {command.Help}\n") + string.Join("  ", words.Where(word => word != name));
    }

    private void Print(ConsoleLine line)
    {
        // The view is measured in rows, not lines: with 5 rows below, a line that breaks into 2
        // makes it 7. If old lines are dropped, the count may shrink, and nothing is added.
        var before = _scrollback.Rows.Count;
        _scrollback.Add(line);
        // While the player has scrolled up to read, new lines must not move the text.
        if (_rowsBelow > 0) _rowsBelow += Math.Max(0, _scrollback.Rows.Count - before);
        _changed = true;
    }

    private void Scroll(int rows)
    {
        // May leave the valid range for now; Show clamps it before use.
        _rowsBelow += rows;
        _changed = true;
    }

    /// <summary>Letters stay legible in the smallest window, and grow with large ones.</summary>
    private void Fit()
    {
        var scale = MathF.Max(SmallestScale, Display.Height / 1080f);
        Object.Get<CanvasScaler>()!.ReferenceResolution = new Vector2(Display.Width, Display.Height) / scale;
        if (Rows.Size == _laidOut) return;
        _laidOut = Rows.Size;
        _changed = true;
        _scrollback.Columns = (int)(Rows.Size.X / (Hint.Font.Width('m') * LetterSize));
        var height = Hint.Font.LineHeight * LetterSize;
        while (_labels.Count < (int)(Rows.Size.Y / height)) _labels.Add(NewLabel(height));
        while (_labels.Count > (int)(Rows.Size.Y / height))
        {
            Destroy(_labels[^1].Object);
            _labels.RemoveAt(_labels.Count - 1);
        }
    }

    /// <summary>Adds a row above the others.</summary>
    private PlainText NewLabel(float height)
    {
        // The current label count is the new row's number from the bottom: with 3 labels of height
        // 24 it sits at 72. So it has to be built before it joins the list.
        var label = new SceneObject("Row", true).Add<PlainText>();
        var rect = (RectTransform)label.Transform;
        rect.SetParent(Rows, false);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Zero, Vector2.UnitX, Vector2.Zero);
        (rect.AnchoredPosition, rect.SizeDelta) = (new Vector2(0, _labels.Count * height), new Vector2(0, height));
        (label.Font, label.Size, label.Wrap, label.TakesHits) = (Hint.Font, LetterSize, false, false);
        return label;
    }

    private void Show()
    {
        _changed = false;
        var rows = _scrollback.Rows;
        _rowsBelow = Math.Clamp(_rowsBelow, 0, Math.Max(0, rows.Count - _labels.Count));
        for (var i = 0; i < _labels.Count; i++)
        {
            // Label 0 is the lowest. With 100 rows and 5 below, it shows row 94; a negative index
            // means no row that far up, and the label is blanked.
            var at = rows.Count - 1 - _rowsBelow - i;
            _labels[i].Text = at < 0 ? "" : rows[at].Text;
            if (at >= 0) _labels[i].Color = _colors[rows[at].Kind];
        }
        Bar.Object.Active = rows.Count > _labels.Count;
        // Bar spans the visible share of the rows: 5 below and 30 labels of 100 rows give 0.05 to
        // 0.35.
        var bottom = (float)_rowsBelow / Math.Max(1, rows.Count);
        (Bar.AnchorMin, Bar.AnchorMax) = (new Vector2(0, bottom), new Vector2(1, MathF.Min(1, bottom + (float)_labels.Count / Math.Max(1, rows.Count))));
    }
}
