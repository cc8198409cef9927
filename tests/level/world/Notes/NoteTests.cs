/*
 * Opens notes, newspapers and a diary through NoteService and checks the dialog that appears, its
 * texts and buttons, and whether the player is held meanwhile. A test names a thing in the room
 * for Open, waits for the dialog with Opened, and closes it by a click, a strike of the monster or
 * HideAll. IsHeld and the lock counts of the player then show whether the dialog has given him
 * back.
 */
namespace Noxel.Tests.Level.World.Notes;

public class NoteTests() : PlaceFixture("""
    <use template="World/Note/pfNote" name="pfNote"><NoteModel noteMessage="#note_loft"/></use>
    <use template="World/Note/pfNote" name="pfPage"><NoteModel noteDialogType="diary" noteMessage="#note_loft"/></use>
    <use template="World/Note/pfNewspaper" name="pfNewspaper"><NewspaperModel title="#newspaper_title" noteMessage="#newspaper_text"/></use>
    <use template="World/Note/pfNewsScrap" name="pfScrap"><NewspaperModel title="#newspaper_title" noteMessage="#newspaper_text"/></use>
    <use template="World/Note/pfDiary" name="pfDiary"><MultiPageDiaryModel><PageData>
      <item icon="UI/Dialog/txDiary1" description="#diary_1"/><item icon="UI/Dialog/txDiary2" description="#diary_2"/><item icon="UI/Dialog/txDiary3" description="#diary_3"/>
    </PageData></MultiPageDiaryModel></use>
    """)
{
    private static NoteService Notes => Get<NoteService>();

    [Fact]
    public void Each_kind_of_paper_opens_its_own_page_and_holds_the_player_while_he_reads()
    {
        Read<SheetDialog>("pfNote", "#note_loft");
        Read<DiaryDialog>("pfPage", "#note_loft");
        Read<NewspaperDialog>("pfNewspaper", "#newspaper_text");
        Read<NewspaperScrapDialog>("pfScrap", "#newspaper_text");

        // The hold is asserted before the dialog is fetched, so opening the note must lock the
        // player at once and not only when the page is on screen.
        void Read<T>(string note, string text) where T : NoteDialog
        {
            Open(note);
            Assert.True(IsHeld);
            var dialog = Opened<T>();
            Assert.Equal(Texts.Message(text), Text(dialog, "DescriptionText"));
            if (typeof(T) == typeof(NewspaperDialog)) Assert.Equal(Texts.Message("#newspaper_title"), Text(dialog, "HeaderText"));
            Click(dialog, "Tap");
            Assert.False(IsHeld);
            AllClosed();
        }
    }

    [Fact]
    public void The_text_of_a_diary_is_left_and_right_in_turn_and_its_last_page_has_no_next_one()
    {
        Open("pfDiary");
        var diary = Opened<MultiPageDiaryDialog>();
        // Pages fill the left and the right side in turn: page 1 is left, page 2 right, page 3
        // left again, and the other side is empty.
        AssertPage("#diary_1", "", back: false, next: true);
        Click(diary, "NextPageButton");
        AssertPage("", "#diary_2", back: true, next: true);
        Click(diary, "NextPageButton");
        AssertPage("#diary_3", "", back: true, next: false);
        Click(diary, "BackPrevioustPageButton");
        AssertPage("", "#diary_2", back: true, next: true);
        Click(diary, "Back");
        AllClosed();
        Assert.False(IsHeld);

        void AssertPage(string left, string right, bool back, bool next)
        {
            Assert.Equal((Texts.Message(left), Texts.Message(right)), (Text(diary, "FirstPageTextContainer"), Text(diary, "SecondPageTextContainer")));
            Assert.Equal((back, next), (IsShown("BackPrevioustPageButton"), IsShown("NextPageButton")));
        }

        // The search must find a hidden button too, because its Active flag is the very thing
        // compared.
        bool IsShown(string name) => diary.Object.RequireChildRecursive(name, true).Active;
    }

    [Fact]
    public void A_note_closes_when_the_monster_strikes_even_if_it_is_still_loading()
    {
        Open("pfNote");
        // No frame is run between opening and strike here, so the strike meets a dialog that is
        // still on its way. The second round waits for the dialog first.
        Strike();
        Assert.False(IsHeld);
        AllClosed();
        Open("pfNote");
        Opened<SheetDialog>();
        Strike();
        Assert.False(IsHeld);
        AllClosed();
        // Zero counts after two openings show that each lock was released as often as it was
        // taken.
        Assert.Equal((0, 0), (Player.MovementLockCount, Player.RotationLockCount));
    }

    [Fact]
    public void The_player_is_free_however_a_note_is_closed_and_a_second_note_never_waits_behind_it()
    {
        Open("pfNote");
        // The second note is opened before the first dialog has been waited for. Only the sheet
        // may appear, and the two frames after HideAll would reveal a newspaper that had been
        // queued behind it.
        Open("pfNewspaper");
        Opened<SheetDialog>();
        Dialogs.HideAll();
        AllClosed();
        Frames(2);
        Assert.False(IsHeld);
        Assert.False(Dialogs.HasAnyDialog());
    }

    private static void Open(string note) => Notes.OpenDialog(House.GetObjectByName(note)!.Get<NoteModel>()!);
}
