namespace Noxel.Rating;

public sealed class RatingEndpoint
{
    private const int MaxRetryCount = 5;

    [Inject] private ApiClient _apiClient = null!;
    [Inject] private SelfInfo _selfInfo = null!;

    public IPromise<bool> Save(RatingModel rating) => _apiClient.Request<bool>(ApiRequest.Create("rating/save")
        .AddParam("gameTime", rating.GameTime)
        .AddParam("gameDays", rating.GameDays)
        .AddParam("difficulty", (int)rating.Difficulty)
        .AddParam("additionalQuestsAsString", rating.AdditionalQuestsAsString)
        .AddParam("levelOptionsAsString", rating.LevelOptionsAsString)
        .AddParam("questRating", rating.QuestRating)
        .AddParam("rating", rating.Rating)
        .AddParam("platform", (int)Config.PlatformType)
        .AddParam("country", _selfInfo.User?.Country)
        .MaxRetryCount(MaxRetryCount)
        .Build());

    public IPromise<RatingDto?> LoadTop(RatingTopType topType, LevelDifficulty levelDifficulty) => _apiClient.Request<RatingDto?>(ApiRequest.Create("rating/top")
        .AddParam("topType", (int)topType)
        .AddParam("levelDifficulty", (int)levelDifficulty)
        .AddParam("county", _selfInfo.User?.Country)
        .MaxRetryCount(MaxRetryCount)
        .Build());

    /// <param name="accounts">The friends' ids in their network.</param>
    public IPromise<RatingDto?> LoadFriendsTop(IEnumerable<string> accounts, LevelDifficulty levelDifficulty) => _apiClient.Request<RatingDto?>(ApiRequest.Create("rating/friends")
        .AddParam("accounts", string.Join(',', accounts))
        .AddParam("levelDifficulty", (int)levelDifficulty)
        .MaxRetryCount(MaxRetryCount)
        .Build());
}

/// <summary>Puts results on the leaderboard, and reads it.</summary>
public sealed class RatingNetService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<RatingNetService>();

    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private RatingEndpoint _ratingEndpoint = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private SelfInfoService _selfInfoService = null!;
    [Inject] private FacebookDriver _facebookDriver = null!;
    [Inject] private AttachFacebookService _attachFacebookService = null!;

    /// <summary>Saves a result. A player without a name has to choose one first; if he doesn't, this resolves with false.</summary>
    public IPromise<bool> Save(RatingModel rating) => _selfInfo.HasUserName
        ? DoSave(rating)
        : AccountNameDialog.Ask(_dialogManager.Require(), null).Then(signed => signed ? DoSave(rating) : Promise<bool>.Resolved(false));

    /// <summary>Loads a leaderboard. For that of friends it first links the social network, if the player has not done so.</summary>
    public IPromise<RatingDto?> LoadRatingTop(RatingTopType topType, LevelDifficulty levelDifficulty)
    {
        if (topType != RatingTopType.FRIENDS) return _ratingEndpoint.LoadTop(topType, levelDifficulty);
        var linked = _selfInfo.FacebookAttached ? Promise.Resolved() : _attachFacebookService.AttachFacebook();
        return linked.Then(() => LoadFriendsTop(levelDifficulty));
    }

    /// <summary>Resolves with null if none of the player's friends plays this game.</summary>
    public IPromise<RatingDto?> LoadFriendsTop(LevelDifficulty levelDifficulty) => _facebookDriver.GetAppFriends()
        .Then(found => found is { Friends: { Count: > 0 } friends }
            ? _ratingEndpoint.LoadFriendsTop(friends.Select(friend => friend.Id!), levelDifficulty)
            : Promise<RatingDto?>.Resolved(null))
        .Catch(error =>
        {
            _logger.Error("load friends top fault", error);
            return new RatingDto();
        });

    /// <summary>The result counts as saved even if the player's changed profile can't be loaded afterwards.</summary>
    private IPromise<bool> DoSave(RatingModel rating) => _ratingEndpoint.Save(rating).Then(saved =>
        _selfInfoService.Update().Catch(error => _logger.Warn("The profile could not be loaded after a new rating", error)).Then(() => saved));
}

public sealed class RatingModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<RatingEndpoint>();
        container.RegisterSingleton<CalculateRatingService>();
        container.RegisterSingleton<RatingNetService>();
        container.RegisterSingleton<LastResultRepository>();
        container.RegisterSingleton<ResultKeeper>();
    }
}
