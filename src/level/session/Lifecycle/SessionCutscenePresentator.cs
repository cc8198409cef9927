/*
 * Maps the way a game ended to a cutscene and plays it through the cutscene manager. A death has
 * one fixed scene, while a win depends on the winning quest and on whether the dark book quest is
 * completed.
 */
namespace Noxel.Session.Service;

/// <summary>Chooses the scene that ends a game.</summary>
public sealed class SessionCutscenePresentator
{
    [Inject] private IoCProvider<CutsceneManager> _cutsceneManager = null!;
    [Inject] private IoCProvider<QuestManager> _questManager = null!;

    public IPromise ShowDieCutscene() => _cutsceneManager.Require().ShowCutscene(CutsceneType.DIE, null);

    /// <summary>Not every way to win has a scene.</summary>
    public IPromise ShowWinCutscene(QuestType winQuest) =>
        GetWinCutsceneType(winQuest) is { } type ? _cutsceneManager.Require().ShowCutscene(type, null) : Promise.Resolved();

    /// <summary>
    /// PUMP with the book completed gives SEWERAGE_DARK_BOOK. Any quest but PUMP and MAIN_DOOR
    /// gives null, and the caller's promise resolves at once.
    /// </summary>
    private CutsceneType? GetWinCutsceneType(QuestType winQuest) => (winQuest, _questManager.Require().IsQuestCompleted(QuestType.DARK_BOOK)) switch
    {
        (QuestType.PUMP, false) => CutsceneType.SEWERAGE,
        (QuestType.PUMP, true) => CutsceneType.SEWERAGE_DARK_BOOK,
        (QuestType.MAIN_DOOR, false) => CutsceneType.MAIN_DOOR,
        (QuestType.MAIN_DOOR, true) => CutsceneType.MAIN_DOOR_DARK_BOOK,
        _ => null,
    };
}
