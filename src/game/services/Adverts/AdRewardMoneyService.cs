namespace Noxel.Advert;

/// <summary>Videos that pay buttons. Each view leads to the next, better paid one, and the last back to the first.</summary>
public sealed class AdRewardMoneyService
{
    [Inject] private IAdService _adService = null!;
    [Inject] private StatsService _statsService = null!;
    [Inject] private MoneyService _moneyService = null!;
    [Inject] private DescriptorCollection<AdDescriptor> _adverts = null!;
    private List<string>? _adMoneyRewardIds;
    private string? _currentAdId;

    /// <summary>The least paid first.</summary>
    public IReadOnlyList<string> AdMoneyRewardIds => _adMoneyRewardIds ??=
        [.. _adverts.Where(advert => advert.AdRewardType == AdRewardType.MONEY).OrderBy(advert => advert.Money).Select(advert => advert.Id)];

    /// <summary>None when the game's data hold no video that pays.</summary>
    public string? CurrentAdId => _currentAdId ??= AdMoneyRewardIds.FirstOrDefault();

    public bool HasMoneyVideo() => _adService.HasRewardVideo();

    public IPromise<bool> RequestRewardedVideo()
    {
        _statsService.RewardRequested();
        return _adService.RequestRewardedVideo();
    }

    /// <summary>The server has paid by the time the promise resolves; the balance here follows.</summary>
    public IPromise ShowMoneyRewardVideo(string rewardId)
    {
        var advert = _adverts.Require(rewardId);
        return _adService.ShowRewardedVideo(rewardId).Then(() =>
        {
            _moneyService.Add(advert.Money);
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
