/*
 * Opens the page that fits a note and locks the player's movement while it is read. OpenDialog
 * picks the dialog class by the model's NoteDialogType, and DialogOpened carries the lock: the
 * service sets it to true, and the page or a strike sets it back. NoteController writes the text
 * on the thing itself where its model asks for that.
 */
using IoC.Attribute;
using IoC.Util;
using Noxel.Location.Event;
using Noxel.Location.Model;
using Noxel.Player;
using ZelkCommons.Event;
using ZelkCommons.L10n.Service;
using ZelkUI.Dialog.Service;
using ZelkUI.Element.Text;

namespace Noxel.Location;

/// <summary>Something to read. Some show their text on themselves, too.</summary>
public sealed class NoteController : SelectableStateObjectController
{
    [Inject] private L10nService _l10nService = null!;

    public override void Init(StateModel model)
    {
        base.Init(model);
        var note = (NoteModel)model;
        if (!note.NeedDisplayTextOnGameObject) return;
        // Inactive children are searched too; a note that must show its text but has no label is
        // an error.
        var label = Object.InChildren<UILabel>(inactive: true) ?? throw new ArgumentNullException(nameof(model), $"{Name} has nothing to write on");
        label.Text = _l10nService.Message(note.NoteMessage);
    }
}

/// <summary>Lets the player read.</summary>
public sealed class NoteService
{
    /// <summary>
    /// A new NoteDialogType needs a row here, or the lookup in OpenDialog throws.
    /// </summary>
    private static readonly Dictionary<NoteDialogType, Type> DIALOGS = new()
    {
        [NoteDialogType.DIARY] = typeof(DiaryDialog),
        [NoteDialogType.NOTE] = typeof(SheetDialog),
        [NoteDialogType.NEWSPAPER] = typeof(NewspaperDialog),
        [NoteDialogType.NEWSPAPER_SCRAP] = typeof(NewspaperScrapDialog),
        [NoteDialogType.MULTI_PAGE_DIARY] = typeof(MultiPageDiaryDialog),
    };

    [Inject] private PlayerService _playerService = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private Listening? _strike;
    private bool _dialogOpened;

    /// <summary>Holds the player as long as he reads.</summary>
    public bool DialogOpened
    {
        get => _dialogOpened;
        set
        {
            // Both the strike listener and the page may reset the value, so the lock is touched
            // only on a real change.
            if (value == _dialogOpened) return;
            _dialogOpened = value;
            _playerService.SetMovementAndRotationLocked(value);
        }
    }

    public void OpenDialog(NoteModel model)
    {
        if (_dialogManager.Require() is not { } dialogs || dialogs.HasAnyDialog()) return;
        // Must come before Show, as a page that finds this false closes itself.
        DialogOpened = true;
        // The monster may strike before the page is there.
        _strike?.End();
        // The former listener is ended first, so that they do not pile up with each note read.
        _strike = new Listening();
        _strike.To<HitEvent>(_world.Require(), HitEvent.BEFORE_HIT, _ => DialogOpened = false);
        dialogs.Show(DIALOGS[model.NoteDialogType], model);
    }
}
