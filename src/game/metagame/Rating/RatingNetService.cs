/*
 * Sends the result of a won game to the server and reads leaderboards from it. RatingNetService
 * decides what has to happen before a request, and RatingEndpoint builds the request from the
 * rating and the user's country. A player without a name goes through AccountNameDialog first, so
 * the promise that Save returns is then settled either by the request or by the closing of the
 * dialog. After a save the profile is loaded again before the caller gets the answer. RatingModule
 * registers the services as singletons.
 */
using Engine;
using IoC.Api;
using IoC.Attribute;
using IoC.Util;
using Noxel.Location.Model;
using Noxel.User;
using Noxel.User.UI;
using Vantor.Logger;
using WebApi;
using ZelkUI.Dialog.Event;
using ZelkUI.Dialog.Service;

namespace Noxel.Rating;

public sealed class RatingEndpoint
{
    private const int MAX_RETRY_COUNT = 5;

    [Inject] private ApiClient _apiClient = null!;
    [Inject] private SelfInfo _selfInfo = null!;

    /// <summary>
    /// The enums travel as their numbers, so renumbering a difficulty or a platform changes what
    /// the server receives. Without a loaded user the country is null.
    /// </summary>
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
        .MaxRetryCount(MAX_RETRY_COUNT)
        .Build());

    public IPromise<RatingDto?> LoadTop(RatingTopType topType, LevelDifficulty levelDifficulty) => _apiClient.Request<RatingDto?>(ApiRequest.Create("rating/top")
        .AddParam("topType", (int)topType)
        .AddParam("levelDifficulty", (int)levelDifficulty)
        .AddParam("county", _selfInfo.User?.Country)
        .MaxRetryCount(MAX_RETRY_COUNT)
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

    /// <summary>A player without a name chooses one first. False when he would rather not.</summary>
    public IPromise<bool> Save(RatingModel rating)
    {
        if (_selfInfo.HasUserName) return DoSave(rating);
        var saved = new Promise<bool>();
        var dialogs = _dialogManager.Require();
        // Tells OnClosed whether the dialog closed after a name was given or without one.
        var signed = false;
        Action save = () =>
        {
            // Set before the request starts, so that a dialog closing while it runs doesn't
            // resolve the promise with false.
            signed = true;
            DoSave(rating).Then(saved.Resolve, saved.Reject);
        };
        // Listens before the dialog is shown, so that its closing can't be missed.
        dialogs.AddListener<DialogEvent>(DialogEvent.CLOSED, OnClosed);
        dialogs.ShowModal<AccountNameDialog>(_selfInfo.User?.Name, true, save);
        return saved;

        void OnClosed(DialogEvent evt)
        {
            // Other dialogs may close in the meantime; their events leave the listener in place.
            if (evt.DialogType != typeof(AccountNameDialog)) return;
            dialogs.RemoveListener<DialogEvent>(DialogEvent.CLOSED, OnClosed);
            // After a name was given, DoSave alone settles the promise.
            if (!signed) saved.Resolve(false);
        }
    }

    /// <summary>This game is linked to no network that knows the player's friends, so their leaderboard is empty.</summary>
    public IPromise<RatingDto?> LoadRatingTop(RatingTopType topType, LevelDifficulty levelDifficulty) =>
        topType == RatingTopType.FRIENDS ? Promise<RatingDto?>.Resolved(null) : _ratingEndpoint.LoadTop(topType, levelDifficulty);

    /// <summary>The result stands even if the profile with it can't be loaded.</summary>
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
    }
}
