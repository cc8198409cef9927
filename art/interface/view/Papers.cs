/*
 * Lists the dialogs of the house as pairs of a name and an action that fills a page. Running the
 * action places the template through Samples.Put, writes the listed texts into its labels, chooses
 * the diary's drawing and starts the opening animation.
 */
using Engine;
using ZelkUI.Element.Text;

namespace Noxel.Art;

/// <summary>What one reads and types on in the house, with the texts of the house.</summary>
internal static class Papers
{
    private static readonly (string Name, string Template, (string Label, string Text)[] Texts)[] All =
    [
        ("note", "pfNotesDialog", [("DescriptionText", "#note_bells")]),
        ("page", "pfDiaryQuirtanDialog", [("DescriptionText", "#note_bedroom")]),
        ("newspaper", "pfNewsPaperDialog", [("HeaderText", "#newspaper_title"), ("DescriptionText", "#newspaper_text")]),
        ("scrap", "pfNewsPaperSmallDialog", [("HeaderText", "#newspaper_title"), ("DescriptionText", "#note_scrap")]),
        ("diary", "pfDiaryExperimentsDialog", [("FirstPageTextContainer", "#diary_3")]),
        ("diary-right", "pfDiaryExperimentsDialog", [("SecondPageTextContainer", "#diary_6")]),
        ("keypad", "pfPinCodeDialog", []),
        ("keypad-refused", "pfPinCodeDialog", [("CodeLabel", "#dlgPinCode_btnAccessDenied")]),
    ];

    public static IEnumerable<(string Name, Action<RectTransform> Fill)> Pages() => All.Select(paper => (paper.Name, (Action<RectTransform>)(page =>
    {
        var dialog = Samples.Put("UI/Dialog/" + paper.Template, page);
        // Labels are sought by name among inactive objects too, since a dialog may start with
        // parts switched off.
        foreach (var (label, text) in paper.Texts) dialog.AllInChildren<UILabel>(inactive: true).Find(found => found.Name == label)!.Text = text;
        // The drawing's number is the last character of the first text's key: "#diary_3" gives
        // txDiary3. A dialog with this image therefore needs a text whose key ends in its digit.
        if (dialog.AllInChildren<Image>().Find(image => image.Name == "DiaryTexture") is { } drawing)
            drawing.Sprite = Assets.Get<Sprite>("Embeded/UI/Dialog/txDiary" + paper.Texts[0].Text[^1]);
        dialog.Get<Animator>()!.SetTrigger("Open");
    })));
}
