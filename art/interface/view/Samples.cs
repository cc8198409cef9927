/*
 * Builds the sample pages of the interface, three for each language: a sheet with the controls,
 * the same sheet behind a dialog, and the sheet with a list open. Pages gives names and actions,
 * and an action builds its page only when the caller runs it. Dialog and OpenList start from
 * Controls and add to it. All of them place templates with Put, fill labels through Write and take
 * their words from _texts by position.
 */
namespace Noxel.Art;

/// <summary>Pages with every control in every state, with short and long texts.</summary>
internal static class Samples
{
    private static readonly PointerEvent _somewhere = new();

    /// <summary>
    /// The code picks texts by index, so the languages need the same twenty entries in the same
    /// order: 0 to 2 are buttons, 3 to 5 tabs, 6 to 8 the rows with switches, 12 and 13 the
    /// dialog's title and message, 14 and 15 its buttons. A new text belongs at the end, in all
    /// languages.
    /// </summary>
    private static readonly Dictionary<string, string[]> _texts = new()
    {
        ["en"] =
        [
            "Play", "Continue", "Delete save", "Settings", "Inventory", "Achievements", "Sound effects", "Music", "Save automatically", "Difficulty",
            "English", "Your name", "Leave the house?", "You lose everything that you found since the last save. It will hear the door.", "Leave", "Stay",
            "A floorboard creaked upstairs.", "Rusty key", "Opens the cellar door. Maybe.", "Take",
        ],
        ["ru"] =
        [
            "Играть", "Продолжить", "Удалить сохранение", "Настройки", "Инвентарь", "Достижения", "Звуковые эффекты", "Музыка", "Автосохранение", "Сложность",
            "Русский", "Ваше имя", "Покинуть дом?", "Всё, что вы нашли с последнего сохранения, пропадёт. И оно услышит, как хлопнет дверь.", "Покинуть", "Остаться",
            "Наверху скрипнула половица.", "Ржавый ключ", "Открывает дверь в подвал. Возможно.", "Взять",
        ],
        ["de"] =
        [
            "Weiterspielen", "Spielstand fortsetzen", "Spielstand unwiderruflich löschen", "Einstellungen", "Ausrüstungsgegenstände", "Errungenschaften",
            "Geräuschlautstärke", "Hintergrundmusik", "Spielstand automatisch speichern", "Schwierigkeitsgrad", "Deutsch (Österreich)", "Spielername eingeben",
            "Das Haus wirklich verlassen?",
            "Alles, was du seit dem letzten Speichern gefunden hast, geht unwiederbringlich verloren. Und es wird die zufallende Haustür hören.",
            "Haus verlassen", "Weiterverstecken", "Im Obergeschoss hat eine Fußbodendiele geknarrt.", "Rostiger Kellertürschlüssel",
            "Öffnet die Kellertür. Oder den Vorratsschrank.", "Mitnehmen",
        ],
    };

    public static IEnumerable<(string Name, Action<RectTransform> Fill)> Pages()
    {
        foreach (var (language, texts) in _texts)
        {
            yield return ($"controls-{language}", page => Controls(page, texts));
            yield return ($"dialog-{language}", page => Dialog(page, texts));
            yield return ($"list-{language}", page => OpenList(page, texts));
        }
    }

    /// <summary>A canvas in front of a dim room.</summary>
    public static RectTransform NewPage()
    {
        // The second argument gives the object a RectTransform, on which the casts here and in
        // Child rely.
        var page = new SceneObject("Page", true);
        page.Add<CanvasScaler>();
        page.Add<Canvas>();
        page.Add<UiRaycaster>();
        var wall = Child("Wall", (RectTransform)page.Transform);
        wall.Stretch();
        var paper = wall.Object.Add<Image>();
        (paper.Sprite, paper.Color) = (Assets.Get<Sprite>("Embeded/Textures/paper_wine_c"), new Rgba(0.42f, 0.4f, 0.42f));
        return (RectTransform)page.Transform;
    }

    public static SceneObject Put(string template, RectTransform parent, float x = 0, float y = 0, float width = 0, float height = 0)
    {
        // A wrong path stops the run here with the template's name, rather than later with a
        // missing object.
        var thing = (Assets.Get<Template>("Embeded/" + template) ?? throw new FileNotFoundException($"There is no template {template}.")).Create(parent);
        // Without a width the template keeps its own layout, and x, y and height are ignored. That
        // suits what fills the page, such as the dialog, and what sits in a row or list.
        if (width == 0) return thing;
        // Anchors and pivot go to the parent's upper left corner, so x counts to the right and y
        // downwards. The engine's y points up, hence the minus: (40, 420) becomes (40, -420).
        var rect = (RectTransform)thing.Transform;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new Vector2(0, 1), new Vector2(0, 1), new Vector2(0, 1));
        (rect.AnchoredPosition, rect.SizeDelta) = (new Vector2(x, -y), new Vector2(width, height));
        return thing;
    }

    private static void Controls(RectTransform page, string[] texts)
    {
        var sheet = Child("Sheet", page);
        sheet.SizeDelta = new Vector2(1920, 1080);

        // Left: buttons at rest, under the pointer, pressed, disabled, chosen with keys.
        string[] kinds = ["Kit/pfButtonMain", "Kit/pfButton", "Kit/pfButtonDanger"];
        // One row per state and one column per kind, so the disabled danger button, state 3 and
        // kind 2, is at (610, 316). The fifth state is left to the icon buttons below, as only one
        // control can be chosen at a time.
        for (var state = 0; state < 4; state++)
        {
            for (var kind = 0; kind < 3; kind++) Show(Button(kinds[kind], sheet, 40 + kind * 285, 40 + state * 92, 270, texts[kind]), state);
        }
        for (var state = 0; state < 5; state++) Show(Put("Kit/pfIconButton", sheet, 40 + state * 92, 420, 76, 76), state);

        var row = 0;
        // Each pair is the index of a text and the position of its switch and check. The rows are
        // at 530, 596 and 662, and the two disabled controls further down line up with the first
        // two.
        foreach (var (text, on) in new[] { (6, true), (7, false), (8, true) })
        {
            var y = 530 + row++ * 66;
            Text("Kit/pfText", sheet, 40, y, 420, 48, texts[text]);
            Put("Kit/pfSwitch", sheet, 480, y, 96, 48).Get<ToggleButton>()!.IsOn = on;
            Put("Kit/pfCheck", sheet, 610, y, 48, 48).Get<Toggle>()!.On = on;
        }
        Put("Kit/pfSwitch", sheet, 700, 530, 96, 48).Get<ToggleButton>()!.Interactable = false;
        Put("Kit/pfCheck", sheet, 700, 596, 48, 48).Get<Toggle>()!.Interactable = false;

        Put("Kit/pfSlider", sheet, 40, 740, 420, 48).Get<Slider>()!.Value = 0.65f;
        Put("Kit/pfProgress", sheet, 480, 756, 400, 16).Get<Slider>()!.Value = 0.4f;
        Put("Kit/pfDropdown", sheet, 40, 810, 420, 76).Get<AdvancedDropDown>()!.SetOptions([texts[10], "Latviešu"]);
        Put("Kit/pfSelect", sheet, 480, 810, 420, 76).Get<HorizontalSelect>()!.SetValues([texts[9], texts[3]]);
        // Writes into the placeholder's label, so this field shows its hint, while the next one
        // shows typed text.
        Text("Kit/pfField", sheet, 40, 910, 420, 68, texts[11], "Placeholder");
        Put("Kit/pfField", sheet, 480, 910, 420, 68).Get<InputField>()!.Text = "Noxel 13";

        // Right: tabs over a panel with a list.
        var panel = (RectTransform)Put("Kit/pfPanel", sheet, 950, 104, 930, 620).Transform;
        // The tabs end at 108 and the panel begins at 104, so they overlap a little and look
        // joined.
        var tabs = (RectTransform)Put("Kit/pfTabs", sheet, 990, 40, 850, 68).Transform;
        foreach (var text in new[] { 3, 4, 5 }) Put("Kit/pfTab", tabs).Get<TabElement>()!.Label = texts[text];
        Text("Kit/pfTitle", panel, 40, 30, 850, 60, texts[4]);
        var list = Put("Kit/pfList", panel, 40, 110, 850, 470);
        // Rows go into the list's content, not into the list itself, so that they scroll with it.
        var content = list.Get<ScrollView>()!.Content!;
        for (var i = 0; i < 7; i++)
        {
            var line = (RectTransform)Put("Kit/pfRow", content).Transform;
            Put("Kit/pfIcon", line, 20, 18, 48, 48).Get<Image>()!.Sprite = Assets.Get<Sprite>("Embeded/Kit/icon" + _icons[i]);
            Text("Kit/pfText", line, 90, 8, 480, 36, texts[17]);
            var small = Text("Kit/pfText", line, 90, 43, 480, 32, texts[18]).Get<UILabel>()!;
            (small.Size, small.Color) = (22, new Rgba(0.70f, 0.64f, 0.55f));
            Button("Kit/pfButton", line, 610, 10, 200, texts[19], 64);
        }
        Text("Kit/pfToast", sheet, 950, 760, 640, 0, texts[16], "Text");
        // Sixteen icons to a line, 58 apart: number 15 is at x = 1820, and number 16 starts the
        // second line at (950, 958).
        for (var i = 0; i < _icons.Length; i++)
            Put("Kit/pfIcon", sheet, 950 + i % 16 * 58, 900 + i / 16 * 58, 48, 48).Get<Image>()!.Sprite = Assets.Get<Sprite>("Embeded/Kit/icon" + _icons[i]);
    }

    private static void Dialog(RectTransform page, string[] texts)
    {
        Controls(page, texts);
        // Controls come first, then the fog, then the dialog, so that the fog dims the sheet but
        // not the dialog.
        Put("Kit/pfFog", page).Get<Animator>()!.SetTrigger("Open");
        var dialog = Put("Kit/pfDialog", page);
        dialog.Get<Animator>()!.SetTrigger("Open");
        Write(dialog, "Title", texts[12]);
        Write(dialog, "Message", texts[13]);
        // The buttons are put into the dialog's row without a size, so the row arranges them in
        // the order in which they are added.
        var buttons = (RectTransform)dialog.AllInChildren<Row>().First(row => row.Name == "Buttons").Transform;
        Write(Put("Kit/pfButtonDanger", buttons), "Text", texts[14]);
        Write(Put("Kit/pfButtonMain", buttons), "Text", texts[15]);
    }

    private static void OpenList(RectTransform page, string[] texts)
    {
        Controls(page, texts);
        // Takes the drop-down that Controls has just placed. The options are replaced before it
        // opens, so the open list shows all five.
        var list = page.Object.InChildren<AdvancedDropDown>()!;
        list.SetOptions([texts[10], "Latviešu", "Čeština", "Português", "Polski"]);
        list.Object.Get<Dropdown>()!.Open();
    }

    private static readonly string[] _icons =
    [
        "Key", "Gift", "Coin", "Heart", "Lock", "Eye", "Film", "Close", "Check", "Down", "Left", "Right", "Gear", "Sound", "Music",
        "Warning", "Info", "Pause", "Play", "Plus", "Minus", "Home", "Save", "Again",
    ];

    /// <summary>
    /// The states are 0 at rest, 1 under the pointer, 2 pressed, 3 disabled and 4 chosen with keys.
    /// Nothing is done for state 0. The control must have a Selectable.
    /// </summary>
    private static void Show(SceneObject control, int state)
    {
        var selectable = control.Get<Selectable>()!;
        if (state == 1) selectable.OnPointerEnter(_somewhere);
        // The press is sent to the control's handlers of IPointerDown, not to the Selectable
        // alone, so other parts that react to it do so here too.
        if (state == 2) UiInput.Send<IPointerDown>(control, part => part.OnPointerDown(_somewhere));
        if (state == 3) selectable.Interactable = false;
        if (state == 4) UiInput.Selected = control;
    }

    private static SceneObject Button(string template, RectTransform parent, float x, float y, float width, string text, float height = 76) =>
        Text(template, parent, x, y, width, height, text, "Text");

    private static SceneObject Text(string template, RectTransform parent, float x, float y, float width, float height, string text, string? child = null)
    {
        var thing = Put(template, parent, x, y, width, height);
        // Without a child's name the label is the one on the template's own object, as in pfText,
        // where the object and its label share a name.
        Write(thing, child ?? thing.Name, text);
        return thing;
    }

    /// <summary>
    /// Finds the label by its exact name, even when it is inactive. First throws if there is none,
    /// so a label renamed in a template ends the run.
    /// </summary>
    private static void Write(SceneObject thing, string child, string text) =>
        thing.AllInChildren<UILabel>(inactive: true).First(label => label.Name == child).StyledText = text;

    private static RectTransform Child(string name, RectTransform parent)
    {
        var rect = (RectTransform)new SceneObject(name, true).Transform;
        rect.SetParent(parent, false);
        return rect;
    }
}
