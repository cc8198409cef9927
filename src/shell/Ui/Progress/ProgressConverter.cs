namespace Noxel.Resource.UI.Element.Progress;

/// <summary>Gives each range of a progress its own part of a bar. The game doesn't use this class.</summary>
public sealed class ProgressConverter : SceneComponent
{
    private List<float> _startIntervals = [];
    private List<float> _endIntervals = [];

    /// <summary>Where each range ends.</summary>
    private List<float> _progressRange = [];

    /// <summary>Gives the progress itself when there are no ranges, or when the three lists differ in length.</summary>
    public float GetBarProgress(float progress)
    {
        var ranges = _progressRange.Count;
        if (ranges == 0 || _startIntervals.Count != ranges || _endIntervals.Count != ranges) return progress;
        var i = _progressRange.FindIndex(end => end > progress);
        if (i < 0) i = ranges - 1;
        var start = i == 0 ? 0 : _progressRange[i - 1];
        var part = Math.Clamp((progress - start) / (_progressRange[i] - start), 0, 1);
        return _startIntervals[i] + part * (_endIntervals[i] - _startIntervals[i]);
    }
}
