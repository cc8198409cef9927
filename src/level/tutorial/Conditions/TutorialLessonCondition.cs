namespace Noxel.Tutorial;

/// <summary>
/// A lesson stays until the player has done one of the deeds that it teaches, and is left out if he did so before. A lesson without deeds stays until
/// he has read it. Reading time runs only while the lesson is visible. If it is hidden after he could read it, it doesn't come back.
/// </summary>
public sealed class TutorialLessonCondition : TutorialCondition
{
    private const float ReadTime = 3;

    [Inject] private TutorialDeeds _deeds = null!;
    [Inject] private TutorialUIManager _tutorialUIManager = null!;
    private TutorialDeed[] _wanted = [];
    private float _least, _patience, _begin;
    private bool _known;

    private bool Done => Array.Exists(_wanted, _deeds.Has);

    public override void Init() => (_known, _begin) = (Done, _tutorialUIManager.SecondsSeen);

    public override void Configure(TutorialConditionDescriptor descriptor)
    {
        if (descriptor.GetValue("done") is { } deeds)
            _wanted = Array.ConvertAll(deeds.Replace(" ", "").Split(','), EnumExtension.GetValueFromXmlAttribute<TutorialDeed>);
        _least = descriptor.GetValue("least") == null ? 0 : descriptor.RequireSeconds("least");
        _patience = descriptor.GetValue("patience") == null ? float.PositiveInfinity : descriptor.RequireSeconds("patience");
    }

    public override bool Check()
    {
        var seen = _tutorialUIManager.SecondsSeen - _begin;
        return _known || seen >= _patience || (seen >= _least && (_wanted.Length == 0 || Done))
            || (_wanted.Length == 0 && seen >= ReadTime && !_tutorialUIManager.TutorialContainerActive);
    }

    public override string ToString() => $"TutorialLessonCondition(done={string.Join(", ", _wanted)})";
}
