/*
 * Shows the notes that NoteService opens, in one dialog class for each NoteDialogType. NoteService
 * passes the NoteModel along, and the Init of the dialog receives it once the UI has been created.
 * Dialogs with a single page fill their labels through Write, which HeadlineDialog extends by a
 * title. MultiPageDiaryDialog keeps a page index instead and redraws after each turn. Locking the
 * player and closing on a strike come from HouseDialog.
 */
namespace Noxel.Location;

/// <summary>Shows a text that the player has found.</summary>
public abstract class NoteDialog : HouseDialog
{
    [Inject] private NoteService _noteService = null!;

    /// <summary>
    /// Has to be the service that opened the dialog: HouseDialog reads its DialogOpened at the
    /// start and clears it on closing, which unlocks the player.
    /// </summary>
    protected override HouseDialogService Service => _noteService;
}

/// <summary>A text on a single page. A tap closes it.</summary>
public abstract class PageDialog : NoteDialog
{
    [UITextBinding("DescriptionText")] private TextBinding _description = null!;

    [UIOnClick("Tap")]
    private void OnTap() => HideDialog();

    [UICreated]
    private void Init(NoteModel model) => Write(model);

    protected virtual void Write(NoteModel model) => _description.Text = model.NoteMessage;
}

[UIController("UI/Dialog/pfDiaryQuirtanDialog@embeded")]
[UIDialogFog(FOG)]
public sealed class DiaryDialog : PageDialog;

[UIController("UI/Dialog/pfNotesDialog@embeded")]
[UIDialogFog(FOG)]
public sealed class SheetDialog : PageDialog;

/// <summary>A newspaper article with its headline.</summary>
public abstract class HeadlineDialog : PageDialog
{
    [UITextBinding("HeaderText")] private TextBinding _header = null!;

    protected override void Write(NoteModel model)
    {
        // Without this call the article would have a headline but no text.
        base.Write(model);
        // The cast throws for any other model, so notes of type NEWSPAPER and NEWSPAPER_SCRAP must
        // be NewspaperModels.
        _header.Text = ((NewspaperModel)model).Title;
    }
}

[UIController("UI/Dialog/pfNewsPaperDialog@embeded")]
[UIDialogFog(FOG)]
public sealed class NewspaperDialog : HeadlineDialog;

[UIController("UI/Dialog/pfNewsPaperSmallDialog@embeded")]
[UIDialogFog(FOG)]
public sealed class NewspaperScrapDialog : HeadlineDialog;

/// <summary>A diary with several pages. The text is on the left and on the right in turn, with a drawing on the other side.</summary>
[UIController("UI/Dialog/pfDiaryExperimentsDialog@embeded")]
[UIDialogFog(FOG)]
public sealed class MultiPageDiaryDialog : NoteDialog
{
    [UIObjectBinding("NextPageButton")] private SceneObject _nextPageButton = null!;
    [UIObjectBinding("BackPrevioustPageButton")] private SceneObject _previousPageButton = null!;
    [UIComponentBinding("DiaryTexture")] private Image _diaryTexture = null!;
    [UITextBinding("FirstPageTextContainer")] private TextBinding _firstPageText = null!;
    [UITextBinding("SecondPageTextContainer")] private TextBinding _secondPageText = null!;
    private List<PageData> _pages = [];
    /// <summary>
    /// Counts from zero, and stays 0 for a diary without pages.
    /// </summary>
    private int _currentPage;

    public bool IsFirstPage() => _currentPage == 0;

    /// <summary>
    /// Also true for an empty diary, since 0 + 1 &gt;= 0, which hides the next button.
    /// </summary>
    public bool IsLastPage() => _currentPage + 1 >= _pages.Count;

    /// <summary>
    /// Goes by the index, so the second page (index 1) is odd and has its text in the second
    /// container.
    /// </summary>
    public bool IsOddPage() => _currentPage % 2 != 0;

    [UICreated]
    private void Init(NoteModel model)
    {
        _pages = ((MultiPageDiaryModel)model).PageData;
        DrawPage();
    }

    [UIOnClick("NextPageButton")]
    private void OnNextPage() => Turn(1);

    [UIOnClick("BackPrevioustPageButton")]
    private void OnPreviousPage() => Turn(-1);

    [UIOnClick("Back")]
    private void OnBack() => HideDialog();

    private void Turn(int pages)
    {
        // On the last of 3 pages, a further turn gives 3, which is clamped back to 2. Math.Max
        // keeps the upper bound at 0 for an empty diary, because Math.Clamp throws when the
        // maximum is below the minimum.
        _currentPage = Math.Clamp(_currentPage + pages, 0, Math.Max(0, _pages.Count - 1));
        DrawPage();
    }

    private void DrawPage()
    {
        (_previousPageButton.Active, _nextPageButton.Active) = (!IsFirstPage(), !IsLastPage());
        // Comes after the buttons are set, so that an empty diary hides both of them before it
        // leaves.
        if (_pages.Count == 0) return;
        var page = _pages[_currentPage];
        _diaryTexture.Sprite = page.Icon;
        (_firstPageText.Text, _secondPageText.Text) = IsOddPage() ? ("", page.Description) : (page.Description, "");
    }
}
