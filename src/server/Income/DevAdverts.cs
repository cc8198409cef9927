namespace GameServer;

/// <summary>How the imitated advert network behaves.</summary>
public enum AdvertMode
{
    /// <summary>There is no network, and players never see an advert.</summary>
    Off,
    On,
    /// <summary>Has no advert to show.</summary>
    Empty,
    /// <summary>Has adverts that can't be shown.</summary>
    Broken,
    /// <summary>Has adverts, but never pays for a view.</summary>
    Unpaid,
    /// <summary>Answers after some seconds.</summary>
    Late,
    /// <summary>Never answers.</summary>
    Silent,
}

/// <summary>Imitates an advert network, so that adverts can be tried without a real one.</summary>
internal sealed class DevAdverts(AdvertMode mode)
{
    /// <summary>The game's imitated advert counts down the same seconds.</summary>
    public const int SecondsToReward = 5;
    private const int LateSeconds = 8;

    public void AddTo(CallTable calls) => calls.Add("adverts/load", CallKind.Read, _ => new { answer = mode, delay = mode == AdvertMode.Late ? LateSeconds : 0 });
}
