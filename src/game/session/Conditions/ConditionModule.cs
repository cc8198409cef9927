/*
 * Makes the condition checkers available to the container. A table pairs each condition type with
 * the class that checks it, and Configure registers every pair under the shared IConditionChecker
 * interface, told apart by the type's id.
 */
using IoC.Api;
using Noxel.Condition.Descriptor;

namespace Noxel.Condition;

public sealed class ConditionModule : IIoCModule
{
    /// <summary>
    /// To support another condition, add its pair here; Configure needs no change. Each type should
    /// appear once, since its id serves as the registration name.
    /// </summary>
    private static readonly (ConditionType Type, Type Checker)[] CHECKERS =
    [
        (ConditionType.LEVEL_OPTION, typeof(LevelOptionChecker)),
        (ConditionType.LEVEL_DIFFICULTY, typeof(LevelDifficultyChecker)),
        (ConditionType.TUTORIAL, typeof(TutorialChecker)),
        (ConditionType.QUEST, typeof(QuestCompleteChecker)),
        (ConditionType.ESCAPE_DOOR, typeof(EscapeDoorChecker)),
        (ConditionType.CHRISTMAS_CHALLENGE, typeof(ChristmasChecker)),
        (ConditionType.NOT_CHRISTMAS_CHALLENGE, typeof(NotChristmasChecker)),
        (ConditionType.DECOR, typeof(RoomDecorChecker)),
        (ConditionType.EXCLUDED_DECOR, typeof(ExcludedDecorChecker)),
        (ConditionType.MONSTER_SKIN, typeof(MonsterSkinChecker)),
        (ConditionType.CHRISTMAS_CHALLENGE_NOT_COMPLETE, typeof(ChristmasChallengeNotCompletedChecker)),
        (ConditionType.INVENTORY, typeof(InventoryChecker)),
        (ConditionType.FEATURE, typeof(FeatureChecker)),
        (ConditionType.LEVEL_COMPLETED, typeof(LevelCompletedChecker)),
        (ConditionType.NOT_PRODUCTION, typeof(NotProductionChecker)),
        (ConditionType.INCLUDED_DECOR, typeof(IncludedDecorChecker)),
        (ConditionType.PLATFORM, typeof(PlatformChecker)),
    ];

    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<ConditionService>();
        // For example, the QUEST pair registers QuestCompleteChecker as an IConditionChecker under
        // the id of ConditionType.QUEST.
        foreach (var (type, checker) in CHECKERS) container.Register(checker, typeof(IConditionChecker), type.GetId());
    }
}
