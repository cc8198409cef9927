namespace ZelkCommons.Input.Keyboard.Adapter;

/// <summary>Shows a text field in the middle of the screen, in which the player types. The game doesn't use this class.</summary>
public sealed class StandaloneKeyboardAdapter : KeyboardAdapter
{
    private InputField? _inputField;

    public void StartInput(Action<string> onFinishInput, string initialText = "", int length = -1)
    {
        var field = _inputField.OrNull() ?? (_inputField = Create());
        field.Limit = Math.Max(length, 0);
        field.Text = initialText;
        field.OnEndEdit.Add(_ => Finish(field, onFinishInput));
        field.Object.Active = true;
        field.Select();
    }

    public void Destroy()
    {
        var field = _inputField.OrNull();
        _inputField = null;
        EngineObject.Destroy(field?.Object);
    }

    private void Finish(InputField field, Action<string> onFinishInput)
    {
        field.OnEndEdit.Clear();
        field.Object.Active = false;
        // Destroy it first, because the callback may ask for the next text.
        Destroy();
        onFinishInput(field.Text);
    }

    private static InputField Create()
    {
        var canvas = Scenes.Find("UI")?.InChildren<Canvas>() ?? throw new InvalidOperationException("No screen to type on");
        var holder = Child("InputField", canvas.Transform, new Vector2(320, 60));
        holder.Add<Canvas>();
        holder.Add<UiRaycaster>();
        holder.Add<Image>().Kind = ImageKind.Sliced;
        var placeholder = Label("Placeholder", holder, new Rgba(0.5f, 0.5f, 0.5f));
        placeholder.Text = "…";
        var text = Label("Text", holder, Rgba.Black);
        var field = holder.Add<InputField>();
        (field.Placeholder, field.Label) = (placeholder, text);
        return field;
    }

    private static PlainText Label(string name, SceneObject holder, Rgba color)
    {
        var text = Child(name, holder.Transform, new Vector2(140, 17)).Add<PlainText>();
        (text.Color, text.Font, text.Size, text.TakesHits) = (color, Font.Named("Arial"), 14, false);
        return text;
    }

    private static SceneObject Child(string name, Transform parent, Vector2 size)
    {
        var child = new SceneObject(name, true);
        child.Transform.SetParent(parent, false);
        ((RectTransform)child.Transform).SizeDelta = size;
        return child;
    }
}
