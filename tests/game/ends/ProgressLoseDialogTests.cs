/*
 * Checks the dialog that tells players what they would lose by giving up a running game: quests by
 * progress, collected tools and the two answers. The test makes progress through Do, opens the
 * dialog and compares its labels.
 */
using Noxel.Tests.Level.Snapshot;

namespace Noxel.Tests.Game.Ends;

public sealed class ProgressLoseDialogTests : SavedGameRun
{
    [Fact]
    public void Quests_nearest_to_their_end_come_first_and_those_not_begun_are_left_out()
    {
        Play(LevelDifficulty.NORMAL);
        Do(QuestType.MAIN_DOOR, 1);
        Do(QuestType.PUMP, 6);
        Do(QuestType.DARK_BOOK, 1);
        Get<ToolService>().Take(World.GetControllers<DefaultToolObjectController>()[0]);
        var answers = new List<string>();
        Get<DialogManager>().ShowModal<ProgressLoseDialog>(() => answers.Add("lose"), () => answers.Add("continue"));
        Run.WaitForDialog<ProgressLoseDialog>();
        var dialog = Get<DialogManager>().GetDialog<ProgressLoseDialog>()!.Object;
        var shares = dialog.AllInChildren<QuestInfoPanel>().ConvertAll(panel => panel.Object.RequireChildRecursive("ProgressLabel").Get<UILabel>()!.StyledText);
        // The pump was advanced second but leads with 6/7. The other two have one step done each,
        // so their order comes from the share: 1/3 before 1/5.
        Assert.Equal(["6/7", "1/3", "1/5"], shares);
        Assert.Single(dialog.AllInChildren<ProgressInventoryItem>());
        // Escape keeps the player's progress.
        Run.Hands.Press(Key.Escape);
        Run.Frames(3);
        Assert.Equal(["continue"], answers);
    }

    /// <summary>
    /// Completes the first steps of a quest in their order. ToList fixes the choice before the
    /// first of them completes.
    /// </summary>
    private static void Do(QuestType type, int steps) => Get<QuestManager>().FindQuestByType(type)!.Steps.Take(steps).ToList().ForEach(step => step.Complete());
}
