namespace Noxel.Resource.UI.Element.Progress;

public interface IProgressBar
{
    /// <summary>Where the bar moves to, from 0 to 100.</summary>
    float Progress { get; set; }
    float Speed { get; set; }

    /// <summary>Whether the bar has visibly reached its end.</summary>
    bool Completed { get; }

    /// <summary>Null when the bar has no label.</summary>
    string? Label { get; set; }
}
