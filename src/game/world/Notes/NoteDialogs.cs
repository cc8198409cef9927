/*
 * Shows the text of a NoteModel on one of several kinds of page, and gives the player his movement
 * back when the page closes. NoteService sets its DialogOpened to true and shows the dialog, whose
 * Init then fills the bound fields from the model. The shared base class listens for the monster's
 * strike. A tap, a strike and the destruction of the page all end with DialogOpened at false. The
 * multi-page diary also keeps the index of its current page and redraws at each turn.
 */
using Engine;
using IoC.Attribute;
using IoC.Util;
using Noxel.Location.Event;
using Noxel.Location.Model;
using ZelkCommons.Event;
using ZelkUI.Binding.Attributes;
using ZelkUI.Binding.Attributes.Method;
using ZelkUI.Binding.Field;
using ZelkUI.Dialog.Attributes;
using ZelkUI.Dialog.Service;

namespace Noxel.Location;

/// <summary>A page before the player's eyes. It goes when the monster strikes.</summary>
public abstract class NoteDialog : SceneComponent
{
    protected const string FOG = "UI/Dialog/Fog/pfShadowFog@embeded";

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private NoteService _noteService = null!;

    /// <summary>
    /// Each page calls this from its own Init(model); without the call a strike would not close the
    /// page.
    /// </summary>
    protected void Init()
    {
        _listening.To<HitEvent>(_world.Require(), HitEvent.BEFORE_HIT, _ => HideDialog());
        // The service sets DialogOpened to true before it shows the page, so false here means that
        // it was reset in between, as by a strike. The page then closes at once.
        if (!_noteService.DialogOpened) HideDialog();
    }

    protected void HideDialog()
    {
        // A strike or a tap may come when the page is gone already.
        if (!Alive) return;
        _noteService.DialogOpened = false;
        _dialogManager.Require().Hide(this);
    }

    protected override void OnDestroyed()
    {
        _listening.End();
        // Frees the player also when the page goes without HideDialog. After HideDialog the value
        // is false already, and the setter does nothing.
        _noteService.DialogOpened = false;
    }
}

[UIController("UI/Dialog/pfDiaryQuirtanDialog@embeded")]
[UIDialogFog(FOG)]
public sealed class DiaryDialog : NoteDialog
{
    [UITextBinding("DescriptionText")] private TextBinding _description = null!;

    [UICreated]
    private void Init(NoteModel model)
    {
        Init();
        _description.Text = model.NoteMessage;
    }

    [UIOnClick("Tap")]
    private void OnTap() => HideDialog();
}

[UIController("UI/Dialog/pfNotesDialog@embeded")]
[UIDialogFog(FOG)]
public sealed class SheetDialog : NoteDialog
{
    [UITextBinding("DescriptionText")] private TextBinding _description = null!;

    [UICreated]
    private void Init(NoteModel model)
    {
        Init();
        _description.Text = model.NoteMessage;
    }

    [UIOnClick("Tap")]
    private void OnTap() => HideDialog();
}

[UIController("UI/Dialog/pfNewsPaperDialog@embeded")]
[UIDialogFog(FOG)]
public sealed class NewspaperDialog : NoteDialog
{
    [UITextBinding("DescriptionText")] private TextBinding _description = null!;
    [UITextBinding("HeaderText")] private TextBinding _header = null!;

    /// <summary>
    /// Needs a NewspaperModel for the title: any other NoteModel makes the cast throw.
    /// </summary>
    [UICreated]
    private void Init(NoteModel model)
    {
        Init();
        (_header.Text, _description.Text) = (((NewspaperModel)model).Title, model.NoteMessage);
    }

    [UIOnClick("Tap")]
    private void OnTap() => HideDialog();
}

[UIController("UI/Dialog/pfNewsPaperSmallDialog@embeded")]
[UIDialogFog(FOG)]
public sealed class NewspaperScrapDialog : NoteDialog
{
    [UITextBinding("DescriptionText")] private TextBinding _description = null!;
    [UITextBinding("HeaderText")] private TextBinding _header = null!;

    /// <summary>
    /// As with the whole newspaper, the model must be a NewspaperModel.
    /// </summary>
    [UICreated]
    private void Init(NoteModel model)
    {
        Init();
        (_header.Text, _description.Text) = (((NewspaperModel)model).Title, model.NoteMessage);
    }

    [UIOnClick("Tap")]
    private void OnTap() => HideDialog();
}

/// <summary>Text stands left and right in turn, with a drawing on the other side.</summary>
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
    /// Counts from 0, and stays 0 when there are no pages.
    /// </summary>
    private int _currentPage;

    public bool IsFirstPage() => _currentPage == 0;

    /// <summary>
    /// True for an empty list too, as 0 + 1 &gt;= 0, so neither button shows then.
    /// </summary>
    public bool IsLastPage() => _currentPage + 1 >= _pages.Count;

    /// <summary>
    /// Goes by the index from 0: the second page has index 1 and is odd.
    /// </summary>
    public bool IsOddPage() => _currentPage % 2 != 0;

    [UICreated]
    private void Init(NoteModel model)
    {
        Init();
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
        // Math.Clamp throws if its upper bound is below the lower one, so Max keeps that bound at
        // 0 for an empty list. With three pages, a turn forward from index 2 gives 3, which is
        // clamped back to 2.
        _currentPage = Math.Clamp(_currentPage + pages, 0, Math.Max(0, _pages.Count - 1));
        DrawPage();
    }

    private void DrawPage()
    {
        (_previousPageButton.Active, _nextPageButton.Active) = (!IsFirstPage(), !IsLastPage());
        // The buttons are set before this return, so an empty diary hides them as well.
        if (_pages.Count == 0) return;
        var page = _pages[_currentPage];
        // Both text fields are written each time, one of them with nothing, or the last page's
        // text would stay on its side.
        _diaryTexture.Sprite = page.Icon;
        (_firstPageText.Text, _secondPageText.Text) = IsOddPage() ? ("", page.Description) : (page.Description, "");
    }
}
