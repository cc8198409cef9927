/*
 * Holds the data of readable things: NoteModel has the text and the choice of dialog, and its
 * subclasses add what the newspaper and multi-page diary dialogs cast for.
 */
namespace Noxel.Location.Model;

public enum NoteDialogType
{
    NEWSPAPER = 0,
    DIARY = 1,
    NOTE = 2,
    NEWSPAPER_SCRAP = 3,
    MULTI_PAGE_DIARY = 4,
}

/// <summary>A text that the player can read.</summary>
public class NoteModel : StateInteractObjectModel
{
    public string NoteMessage { get; private set; } = "";

    /// <summary>Whether the text can also be read on the thing itself.</summary>
    public bool NeedDisplayTextOnGameObject { get; private set; }
    /// <summary>
    /// NoteService picks the dialog by this value, not by ObjectType or class, so it has to suit
    /// the model's class.
    /// </summary>
    public NoteDialogType NoteDialogType { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.NOTE;
}

public sealed class NewspaperModel : NoteModel
{
    public string Title { get; private set; } = "";

    /// <summary>
    /// Replaces the override in NoteModel, which would set NOTE.
    /// </summary>
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.NEWSPAPER;
}

public sealed class MultiPageDiaryModel : NoteModel
{
    public List<PageData> PageData { get; private set; } = [];

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.MULTI_PAGE_DAIRY;
}

public sealed class PageData
{
    public Sprite? Icon { get; private set; }
    public string Description { get; private set; } = "";
}
