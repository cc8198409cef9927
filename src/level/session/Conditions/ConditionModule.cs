/*
 * Connects kinds of conditions with the checkers that decide them. Each checker is registered
 * under the id of its ConditionType, and ConditionService resolves it by the same id when it
 * evaluates a descriptor. A new kind therefore needs an enum member, a checker and a registration.
 */
namespace Noxel.Condition;

/// <summary>The conditions about the house and its game. Features above it register their own in the same way.</summary>
public sealed class ConditionModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<ConditionService>();
        container.RegisterChecker<LevelOptionChecker>(ConditionType.LEVEL_OPTION);
        container.RegisterChecker<LevelDifficultyChecker>(ConditionType.LEVEL_DIFFICULTY);
        container.RegisterChecker<TutorialChecker>(ConditionType.TUTORIAL);
        container.RegisterChecker<QuestCompleteChecker>(ConditionType.QUEST);
        container.RegisterChecker<EscapeDoorChecker>(ConditionType.ESCAPE_DOOR);
        container.RegisterChecker<FeatureChecker>(ConditionType.FEATURE);
        container.RegisterChecker<LevelCompletedChecker>(ConditionType.LEVEL_COMPLETED);
        container.RegisterChecker<NotProductionChecker>(ConditionType.NOT_PRODUCTION);
        container.RegisterChecker<PlatformChecker>(ConditionType.PLATFORM);
    }
}

public static class ConditionRegistration
{
    /// <summary>
    /// The key comes from GetId, as in "LevelCompleted", and not from the name in the XML.
    /// ConditionService builds its key the same way, so both must change together.
    /// </summary>
    public static void RegisterChecker<T>(this IIoCContainer container, ConditionType type) where T : IConditionChecker =>
        container.Register<IConditionChecker, T>(type.GetId());
}
