/*
 * Decides conditions that depend on the running session: its options, its difficulty and the
 * tutorial. The base class turns a yes or no from IsAllowed into a ConditionResult, with the
 * condition's type as the reason for a denial. ParseDescriptor has to run before Check, because it
 * fills the fields that IsAllowed compares; ConditionService keeps this order.
 */
namespace Noxel.Condition;

/// <summary>A checker that answers yes or no.</summary>
public abstract class ConditionChecker : IConditionChecker
{
    /// <summary>
    /// The reason given for a denial; it is NONE until ParseDescriptor has run.
    /// </summary>
    private ConditionType _type;

    public ConditionResult Check(string? objectId) =>
        IsAllowed(objectId) ? ConditionResult.CreateAllowed() : ConditionResult.CreateDeny(_type);

    /// <summary>
    /// An override must call this one too, or its denials would carry the type NONE.
    /// </summary>
    public virtual void ParseDescriptor(ConditionDescriptor descriptor) => _type = descriptor.Type;

    protected abstract bool IsAllowed(string? objectId);

    /// <summary>The parts between commas, without blanks.</summary>
    protected static string[] List(string text) => text.Replace(" ", "").Split(',');
}

/// <summary>Checks an option of the running level. Outside a level every option is off.</summary>
public sealed class LevelOptionChecker : ConditionChecker
{
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private bool _enabled;
    private LevelOption _option;

    public override void ParseDescriptor(ConditionDescriptor descriptor)
    {
        base.ParseDescriptor(descriptor);
        _enabled = bool.Parse(descriptor.Require("enabled"));
        _option = EnumExtension.GetValueFromXmlAttribute<LevelOption>(descriptor.Require("option"));
    }

    /// <summary>
    /// The world is tested first, so the session isn't required outside a level. There the left
    /// side is false, so a condition with enabled="false" holds and one with enabled="true"
    /// doesn't.
    /// </summary>
    protected override bool IsAllowed(string? objectId) => (_world.Get().OrNull() is not null && _sessionRepo.Require().HasOption(_option)) == _enabled;
}

public sealed class LevelDifficultyChecker : ConditionChecker
{
    [Inject] private SessionRepository _sessionRepo = null!;
    private LevelDifficulty[] _difficulties = [];

    public override void ParseDescriptor(ConditionDescriptor descriptor)
    {
        base.ParseDescriptor(descriptor);
        _difficulties = Array.ConvertAll(List(descriptor.Require("difficulty")), EnumExtension.GetValueFromXmlAttribute<LevelDifficulty>);
    }

    /// <summary>
    /// One match is enough: a list of two difficulties allows both.
    /// </summary>
    protected override bool IsAllowed(string? objectId) => _difficulties.Contains(_sessionRepo.Require().Level);
}

/// <summary>Checks for the tutorial, which belongs to the first day alone.</summary>
public sealed class TutorialChecker : ConditionChecker
{
    [Inject] private SessionRepository _sessionRepo = null!;
    private bool _enabled;

    public override void ParseDescriptor(ConditionDescriptor descriptor)
    {
        base.ParseDescriptor(descriptor);
        _enabled = bool.Parse(descriptor.Require("enabled"));
    }

    /// <summary>
    /// With enabled="true" this holds while the tutorial is needed and DayCount is at most 1. From
    /// DayCount 2 on, only enabled="false" holds.
    /// </summary>
    protected override bool IsAllowed(string? objectId) =>
        _sessionRepo.Require() is var session && (session.NeedTutorial && session.DayCount < 2) == _enabled;
}
