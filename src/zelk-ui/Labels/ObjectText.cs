namespace ZelkUI.Element.Text;

/// <summary>Reads and writes the caption of a button or a tab, whichever kind of text shows it.</summary>
internal static class ObjectText
{
    public static string? Read(SceneObject holder) => holder.InChildren<UILabel>()?.StyledText ?? holder.InChildren<PlainText>()?.Text;

    public static void Write(SceneObject holder, string? text)
    {
        if (holder.InChildren<UILabel>() is { } label) label.StyledText = text ?? "";
        if (holder.InChildren<PlainText>() is { } plain) plain.Text = text ?? "";
    }
}
