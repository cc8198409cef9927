namespace Noxel.Location;

/// <summary>A note that the player can read. Some notes also show their text on the thing itself.</summary>
public sealed class NoteController : SelectableStateObjectController
{
    [Inject] private L10nService _l10nService = null!;

    public override void Init(StateModel model)
    {
        base.Init(model);
        var note = (NoteModel)model;
        if (!note.NeedDisplayTextOnGameObject) return;
        var label = Object.InChildren<UILabel>(inactive: true) ?? throw new ArgumentNullException(nameof(model), $"{Name} has no label for its text");
        label.Text = _l10nService.Message(note.NoteMessage);
    }
}

/// <summary>Opens notes in the dialog that suits them.</summary>
public sealed class NoteService : HouseDialogService
{
    private static readonly Dictionary<NoteDialogType, Type> _dialogs = new()
    {
        [NoteDialogType.DIARY] = typeof(DiaryDialog),
        [NoteDialogType.NOTE] = typeof(SheetDialog),
        [NoteDialogType.NEWSPAPER] = typeof(NewspaperDialog),
        [NoteDialogType.NEWSPAPER_SCRAP] = typeof(NewspaperScrapDialog),
        [NoteDialogType.MULTI_PAGE_DIARY] = typeof(MultiPageDiaryDialog),
    };

    public void OpenDialog(NoteModel model) => Open(_dialogs[model.NoteDialogType], model);
}
