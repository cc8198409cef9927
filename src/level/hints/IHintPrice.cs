namespace Noxel.Suggest;

/// <summary>What the player gives for a hint. Who sells things decides.</summary>
public interface IHintPrice
{
    /// <summary>A hint costs a video.</summary>
    bool NeedsVideo { get; }

    /// <summary>Of play, from one hint to the next.</summary>
    int PauseSeconds { get; }

    /// <summary>Whether a hint can be had now.</summary>
    bool HasRewardVideo();

    IPromise<bool> RequestRewardedVideo();

    /// <summary>Resolves when the hint may be given. That is refused only before a video, or when it was not watched to its end.</summary>
    IPromise ShowAd();
}
