namespace GameServer;

/// <summary>What the network of adverts for trials has.</summary>
public enum AdvertMode
{
    /// <summary>There is none, and nobody meets an advert.</summary>
    Off,
    On,
    /// <summary>Never an advert.</summary>
    Empty,
    /// <summary>Adverts that can't be shown.</summary>
    Broken,
    /// <summary>Adverts whose views never count.</summary>
    Unpaid,
    /// <summary>Takes its time.</summary>
    Late,
    /// <summary>Never answers.</summary>
    Silent,
}

/// <summary>Stands in for a network that sells places for adverts.</summary>
internal sealed class DevAdverts(AdvertMode mode)
{
    /// <summary>The game counts them down, too.</summary>
    public const int SecondsToReward = 5;
    private const int LateSeconds = 8;

    public void AddTo(CallTable calls) => calls.Add("adverts/load", CallKind.Read, _ => new { answer = mode, delay = mode == AdvertMode.Late ? LateSeconds : 0 });
}
