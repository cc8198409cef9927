namespace Noxel.Suggest;

/// <summary>What the player pays for a hint. The part of the game that sells things decides.</summary>
public interface IHintPrice
{
    /// <summary>Whether the player has to watch a video for a hint.</summary>
    bool NeedsVideo { get; }

    /// <summary>Seconds of play from one hint to the next.</summary>
    int PauseSeconds { get; }

    /// <summary>Whether a hint can be had now.</summary>
    bool HasRewardVideo();

    IPromise<bool> RequestRewardedVideo();

    /// <summary>Resolves when the hint may be given. Rejects when no video can be shown, or when the player didn't watch it to its end.</summary>
    IPromise ShowAd();
}
