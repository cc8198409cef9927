/*
 * Decides conditions about quests, exit doors, completed levels, features, the platform and the
 * build. Each checker reads its parameters in ParseDescriptor and compares them with the current
 * state in IsAllowed, which the base class calls from Check. Only the check for exit doors uses
 * the object's id; the others ignore it.
 */
namespace Noxel.Condition;

public sealed class QuestCompleteChecker : ConditionChecker
{
    [Inject] private IoCProvider<QuestManager> _questManager = null!;
    private QuestType _type;
    private bool _complete;

    public override void ParseDescriptor(ConditionDescriptor descriptor)
    {
        base.ParseDescriptor(descriptor);
        _type = EnumExtension.GetValueFromXmlAttribute<QuestType>(descriptor.Require("type"));
        _complete = bool.Parse(descriptor.Require("complete"));
    }

    /// <summary>
    /// Comparing with _complete lets the same checker ask for an open quest: complete="false" holds
    /// as long as the quest isn't completed.
    /// </summary>
    protected override bool IsAllowed(string? objectId) => _questManager.Require().IsQuestCompleted(_type) == _complete;
}

/// <summary>Checks whether an exit door is one that the player finds without its handle.</summary>
public sealed class EscapeDoorChecker : ConditionChecker
{
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private bool _blockedByTool;

    public override void ParseDescriptor(ConditionDescriptor descriptor)
    {
        base.ParseDescriptor(descriptor);
        _blockedByTool = bool.Parse(descriptor.Require("blockedByTool"));
    }

    /// <summary>
    /// Without an id, an object of that name or an EscapeDoorModel on it, the answer is no,
    /// whatever blockedByTool says. So "false" asks for a door that isn't blocked, and doesn't hold
    /// for things that are no exit doors.
    /// </summary>
    protected override bool IsAllowed(string? objectId) =>
        objectId != null && _world.Require().GetObjectByName(objectId)?.Get<EscapeDoorModel>() is { } door && door.BlockedByTool == _blockedByTool;
}

/// <summary>Allows content that only developers of the game may see.</summary>
public sealed class NotProductionChecker : ConditionChecker
{
    /// <summary>
    /// Needs no parameters, so the base class's ParseDescriptor, which keeps the type, is enough.
    /// </summary>
    protected override bool IsAllowed(string? objectId) => !Config.Production;
}

public sealed class LevelCompletedChecker : ConditionChecker
{
    [Inject] private CompletedLevelService _completedLevelService = null!;
    private LevelDifficulty _difficulty;

    public override void ParseDescriptor(ConditionDescriptor descriptor)
    {
        base.ParseDescriptor(descriptor);
        _difficulty = EnumExtension.GetValueFromXmlAttribute<LevelDifficulty>(descriptor.Require("difficulty"));
    }

    /// <summary>
    /// Asks about the difficulty named in the condition, which needn't be that of the running
    /// level.
    /// </summary>
    protected override bool IsAllowed(string? objectId) => _completedLevelService.HasCompletedLevel(_difficulty);
}

public sealed class FeatureChecker : ConditionChecker
{
    [Inject] private FeatureManager _featureManager = null!;
    private string[] _features = [];

    public override void ParseDescriptor(ConditionDescriptor descriptor)
    {
        base.ParseDescriptor(descriptor);
        // In the game's data, the parameter with the features really has this name.
        _features = List(descriptor.Require("difficulty"));
    }

    /// <summary>
    /// All listed features must pass, unlike the list of difficulties in LevelDifficultyChecker,
    /// where one match is enough.
    /// </summary>
    protected override bool IsAllowed(string? objectId) => Array.TrueForAll(_features, _featureManager.Check);
}

public sealed class PlatformChecker : ConditionChecker
{
    /// <summary>
    /// The platforms on which the condition fails. A platform that isn't listed is allowed, so a
    /// new one passes until the data names it.
    /// </summary>
    private PlatformType[] _denied = [];

    public override void ParseDescriptor(ConditionDescriptor descriptor)
    {
        base.ParseDescriptor(descriptor);
        _denied = Array.ConvertAll(List(descriptor.Require("deniedPlatforms")), EnumExtension.GetValueFromXmlAttribute<PlatformType>);
    }

    protected override bool IsAllowed(string? objectId) => !_denied.Contains(Config.PlatformType);
}
