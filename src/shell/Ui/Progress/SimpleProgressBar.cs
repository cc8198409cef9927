namespace Noxel.Resource.UI.Element.Progress;

/// <summary>Moves a slider at a constant rate, even while the game is paused. When the progress falls, the slider follows at once.</summary>
public sealed class SimpleProgressBar : ProgressBar
{
    private const float MinSpeed = 0.001f;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SimpleProgressBar>();

    private Slider _slider = null!;

    public override float Progress
    {
        get => base.Progress;
        set
        {
            base.Progress = value;
            if (value == 0) VisibleProgress = 0;
        }
    }

    /// <summary>How many full bars the slider covers in a second.</summary>
    public override float Speed
    {
        get => base.Speed;
        set
        {
            if (value < MinSpeed) _logger.Debug("Try to set negative or too low speed");
            base.Speed = Math.Max(value, MinSpeed);
        }
    }

    protected override void Draw(float progress) => _slider.Value = progress;

    protected override void OnUpdate() =>
        VisibleProgress = Math.Clamp(VisibleProgress + Speed * MAX_PROGRESS * Clock.RealDelta, 0, Progress);
}
