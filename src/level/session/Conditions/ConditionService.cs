namespace Noxel.Condition;

/// <summary>Decides one kind of condition. Each evaluation gets a new checker.</summary>
public interface IConditionChecker
{
    /// <param name="objectId">The thing that the condition is about, if it is about one.</param>
    ConditionResult Check(string? objectId);
    void ParseDescriptor(ConditionDescriptor descriptor);
}

/// <summary>The answer to a check: allowed, or the kinds of conditions that weren't met.</summary>
public sealed class ConditionResult
{
    private readonly List<ConditionType> _denyReasons = [];

    public bool IsAllowed => _denyReasons.Count == 0;
    public IReadOnlyList<ConditionType> GetDenyReasons => _denyReasons;

    public static ConditionResult CreateAllowed() => new();

    public static ConditionResult CreateDeny(ConditionType type)
    {
        var result = new ConditionResult();
        result._denyReasons.Add(type);
        return result;
    }

    public void AddResult(ConditionResult other) => _denyReasons.AddRange(other._denyReasons);
}

/// <summary>Evaluates the conditions of the game's data. All conditions of a list must hold.</summary>
public sealed class ConditionService
{
    public ConditionResult CheckConditions(List<ConditionDescriptor> descriptors, string? objectId)
    {
        var result = ConditionResult.CreateAllowed();
        foreach (var checker in descriptors.ConvertAll(CreateChecker)) result.AddResult(checker.Check(objectId));
        return result;
    }

    public List<ConditionType> GetDenyConditionTypes(List<ConditionDescriptor> descriptors, string? objectId) =>
        [.. CheckConditions(descriptors, objectId).GetDenyReasons];

    private static IConditionChecker CreateChecker(ConditionDescriptor descriptor)
    {
        var checker = AppContext.Resolve<IConditionChecker>(descriptor.Type.GetId());
        checker.ParseDescriptor(descriptor);
        return checker;
    }
}
