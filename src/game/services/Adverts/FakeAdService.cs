/*
 * Shows adverts from the game's own prefabs and takes from the configuration whether loading
 * succeeds. Init must run first, since it supplies the settings and the ids that go into each
 * view. A rewarded view is announced to the server, shown until the click and then checked there,
 * while a page advert is only shown.
 */
namespace Ad.Service;

/// <summary>Shows built-in adverts, which end when their button is clicked. The server counts their views like any other.</summary>
public sealed class FakeAdService : IAdService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<FakeAdService>();

    [Inject] private IAdEndpoint _endpoint = null!;
    [Inject] private ResourceService _resourceService = null!;
    [Inject] private UIService _uiService = null!;

    private FakeConfig _config = new(null);
    private string? _projectId;
    private string _userId = "";

    public bool Initialized { get; private set; }

    public void Init(AdConfig adConfig, string userId, bool appKeyEnabled)
    {
        _projectId = adConfig.ProjectId;
        _config = adConfig.GetFakeConfig();
        _userId = userId;
        Initialized = true;
    }

    public IPromise ShowRewardedVideo(string adId)
    {
        // User 7, project "p", advert "suggestAd" and timestamp 1000 give "7_p_suggestAd_1000".
        // Create, Check and Fail must get the same id.
        var viewId = $"{_userId}_{_projectId}_{adId}_{Clock.Now.Timestamp()}";
        _endpoint.Create(_userId, adId, viewId);
        // If the request rejects, neither the video nor the check runs, and the caller gets
        // LOADING_FAULT.
        return RequestRewardedVideo()
            .Then(_ => DoShowVideo("Ad/pfAdRewardedDialog@embeded"))
            .Then(() => Check(viewId));
    }

    public IPromise<bool> RequestRewardedVideo() =>
        _config.RewardRequestSuccess ? Promise<bool>.Resolved(true) : Promise<bool>.Rejected(NothingLoaded());

    public bool HasRewardVideo() => _config.HasRewardVideo;

    public IPromise ShowPageVideo() =>
        _config.HasPageVideo ? DoShowVideo("Ad/pfAdInterstitialDialog@embeded") : Promise.Rejected(NothingLoaded());

    public bool HasPageVideo() => _config.HasPageVideo;

    private static AdException NothingLoaded() => new(AdErrorStatus.LOADING_FAULT, "");

    private IPromise Check(string viewId) => _endpoint.Check(viewId)
        .Then(earned =>
        {
            // Throwing turns a "no" from the server into a rejection, so the handler below deals
            // with it like a failed call.
            if (!earned) throw new AdException(AdErrorStatus.INVALID, "reward check error");
        })
        .Catch(error =>
        {
            _logger.Error("Reward video check fail. ViewId=" + viewId, error);
            _endpoint.Fail(viewId);
            // Rejects again after the report; otherwise the caller would take the view as paid.
            return Promise.Rejected(error);
        });

    private IPromise DoShowVideo(string template) => _resourceService.LoadPrefab(template).Then(prefab =>
    {
        // Resolves at the click, not when the prefab is loaded, so the steps chained after it wait
        // for the player.
        var closed = new Promise();
        var advert = prefab.Create();
        try
        {
            _uiService.InitUI(advert);
            advert.RequireChildRecursive("Button").RequireComponent<Button>().OnClick.Add(() =>
            {
                EngineObject.Destroy(advert);
                closed.Resolve();
            });
        }
        catch
        {
            // Without this, an advert whose setup failed would stay on the screen with no handler
            // to close it.
            EngineObject.Destroy(advert);
            throw;
        }
        return closed;
    });
}
