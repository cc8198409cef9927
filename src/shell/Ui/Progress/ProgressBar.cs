/*
 * Keeps the wanted value, which callers set, apart from the visible one, which subclasses move
 * towards it. Each write to VisibleProgress also redraws the bar.
 */
namespace Noxel.Resource.UI.Element.Progress;

/// <summary>A bar whose visible value follows the wanted one.</summary>
public abstract class ProgressBar : SceneComponent, IProgressBar
{
    protected const float MAX_PROGRESS = 100;
    private const float RoundingThreshold = 0.1f;

    private UILabel? _label;
    private float _progress;
    private float _visibleProgress;

    public virtual float Progress
    {
        get => _progress;
        set => _progress = value;
    }

    public virtual float Speed { get; set; } = 0.1f;

    public bool Completed => MathUtils.IsFloatEquals(_visibleProgress, MAX_PROGRESS);

    public string? Label
    {
        get => LabelPart?.StyledText;
        set
        {
            if (LabelPart is { } label) label.StyledText = value ?? "";
        }
    }

    protected float VisibleProgress
    {
        get => _visibleProgress;
        set
        {
            // Close to the target the value snaps to it: with a target of 100, 99.93 becomes 100.
            // Otherwise a bar that moves by a share of the remaining distance would creep at the
            // end and complete late.
            _visibleProgress = MathF.Abs(value - _progress) <= RoundingThreshold ? _progress : value;
            Draw(_visibleProgress);
        }
    }

    private UILabel? LabelPart => _label ??= Object.InChildren<UILabel>(inactive: true);

    protected abstract void Draw(float progress);
}
