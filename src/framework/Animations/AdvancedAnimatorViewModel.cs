namespace ZelkCommons.Animations;

/// <summary>Lets a template name the states whose start halts its animator.</summary>
public sealed class AdvancedAnimatorViewModel : SceneComponent
{
    private List<string> _waitAnimationNames = [];

    public List<string> WaitAnimationNames => _waitAnimationNames;
}
