namespace Noxel.Advert;

/// <summary>When each video has paid last, in seconds since 1970.</summary>
public sealed class PaidViews
{
    public Dictionary<string, long> Times { get; set; } = [];
}

public sealed class PaidViewsRepository() : DereDud.Repository.LocalPrefsSingleRepository<PaidViews>("paidViews");

/// <summary>Videos that pay buttons. Each view leads to the next, better paid one, and the last back to the first.</summary>
public sealed class AdRewardMoneyService
{
    [Inject] private IAdService _adService = null!;
    [Inject] private StatsService _statsService = null!;
    [Inject] private MoneyService _moneyService = null!;
    [Inject] private DescriptorCollection<AdDescriptor> _adverts = null!;
    [Inject] private PaidViewsRepository _paidViews = null!;
    [Inject] private ServerTimeService _serverTimeService = null!;
    private List<string>? _adMoneyRewardIds;
    private string? _currentAdId;

    /// <summary>The videos that pay buttons, the least paid first.</summary>
    public IReadOnlyList<string> AdMoneyRewardIds => _adMoneyRewardIds ??=
        [.. _adverts.Where(advert => advert.AdRewardType == AdRewardType.MONEY).OrderBy(advert => advert.Money).Select(advert => advert.Id)];

    /// <summary>The video that the player can watch next. Null when the game's data have no video that pays buttons.</summary>
    public string? CurrentAdId => _currentAdId ??= AdMoneyRewardIds.FirstOrDefault();

    /// <summary>How long the next video still pays nothing. The server enforces the same pause.</summary>
    public int SecondsToNext => CurrentAdId is { } id && _paidViews.Get() is { } views && views.Times.TryGetValue(id, out var paid)
        ? (int)Math.Clamp(paid + _adverts.Require(id).Cooldown - _serverTimeService.CurrentServerTime, 0, _adverts.Require(id).Cooldown)
        : 0;

    public bool HasMoneyVideo() => _adService.HasRewardVideo();

    public IPromise<bool> RequestRewardedVideo()
    {
        _statsService.RewardRequested();
        return _adService.RequestRewardedVideo();
    }

    /// <summary>When the promise resolves, the server has paid the buttons and the balance in the game has them, too.</summary>
    public IPromise ShowMoneyRewardVideo(string rewardId)
    {
        var advert = _adverts.Require(rewardId);
        return _adService.ShowRewardedVideo(rewardId).Then(() =>
        {
            _moneyService.Add(advert.Money);
            var views = _paidViews.Get() ?? new PaidViews();
            views.Times[rewardId] = _serverTimeService.CurrentServerTime;
            _paidViews.Set(views);
            _currentAdId = Next(CurrentAdId);
            _statsService.RewardPaid(rewardId);
        });
    }

    private string? Next(string? adId)
    {
        var at = _adMoneyRewardIds!.IndexOf(adId!) + 1;
        return _adMoneyRewardIds.Count == 0 ? null : _adMoneyRewardIds[at % _adMoneyRewardIds.Count];
    }
}
