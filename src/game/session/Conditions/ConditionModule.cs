using IoC.Api;
using Noxel.Condition.Descriptor;

namespace Noxel.Condition;

public sealed class ConditionModule : IIoCModule
{
    /// <summary>A type without its line has no checker yet.</summary>
    private static readonly (ConditionType Type, Type Checker)[] CHECKERS =
    [
        (ConditionType.LEVEL_OPTION, typeof(LevelOptionChecker)),
        (ConditionType.LEVEL_DIFFICULTY, typeof(LevelDifficultyChecker)),
        (ConditionType.TUTORIAL, typeof(TutorialChecker)),
        (ConditionType.QUEST, typeof(QuestCompleteChecker)),
        (ConditionType.CHRISTMAS_CHALLENGE, typeof(ChristmasChecker)),
        (ConditionType.NOT_CHRISTMAS_CHALLENGE, typeof(NotChristmasChecker)),
        (ConditionType.MONSTER_SKIN, typeof(MonsterSkinChecker)),
        (ConditionType.CHRISTMAS_CHALLENGE_NOT_COMPLETE, typeof(ChristmasChallengeNotCompletedChecker)),
        (ConditionType.FEATURE, typeof(FeatureChecker)),
        (ConditionType.LEVEL_COMPLETED, typeof(LevelCompletedChecker)),
        (ConditionType.NOT_PRODUCTION, typeof(NotProductionChecker)),
        (ConditionType.PLATFORM, typeof(PlatformChecker)),
    ];

    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<ConditionService>();
        foreach (var (type, checker) in CHECKERS) container.Register(checker, typeof(IConditionChecker), type.GetId());
    }
}
