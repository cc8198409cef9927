namespace Noxel.Resource.UI.Element.Progress;

/// <summary>A bar with a mark for each level. The marks stand where the template wants them, however far apart the levels are.</summary>
public sealed class ChristmasProgressBar : SceneComponent
{
    private IReadOnlyList<int> _intervals = [];

    /// <summary>The place of each level's mark, from 0 to 100.</summary>
    public List<int> ProgressBorder { get; private set; } = [];

    private Slider Slider => Object.Get<Slider>()!;

    /// <param name="intervals">The progress that each level needs, rising.</param>
    public void Configure(IReadOnlyList<int> intervals)
    {
        (Slider.Min, Slider.Max) = (0, 100);
        _intervals = intervals;
    }

    public void SetProgress(int progress)
    {
        var next = 1;
        while (next < _intervals.Count && _intervals[next] < progress) next++;
        if (next >= _intervals.Count)
        {
            Slider.Value = ProgressBorder[_intervals.Count - 1];
            return;
        }
        var way = (progress - _intervals[next - 1]) / (float)(_intervals[next] - _intervals[next - 1]);
        Slider.Value = ProgressBorder[next - 1] + way * (ProgressBorder[next] - ProgressBorder[next - 1]);
    }
}
