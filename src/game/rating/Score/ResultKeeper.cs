namespace Noxel.Rating;

/// <summary>Stores the last result on this device, so that it isn't lost if the game ends before it is sent.</summary>
public sealed class LastResultRepository() : DereDud.Repository.LocalPrefsSingleRepository<RatingModel>("lastResult");

/// <summary>Keeps a result until it is on the leaderboard or the player has decided not to put it there.</summary>
public sealed class ResultKeeper
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ResultKeeper>();

    [Inject] private LastResultRepository _lastResult = null!;
    [Inject] private RatingNetService _ratingNetService = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private SelfInfo _selfInfo = null!;
    private IPromise<bool> _sent = Promise<bool>.Resolved(false);

    /// <summary>Sends the result at once if the player has a name. Otherwise <see cref="Settle"/> asks him later.</summary>
    public void Keep(RatingModel result)
    {
        _lastResult.Set(result);
        _sent = _selfInfo.HasUserName ? Send(result) : Promise<bool>.Resolved(false);
    }

    /// <summary>Resolves with true when the result is on the leaderboard. If it can't be sent, the game goes on and tries again at its next start.</summary>
    public IPromise<bool> Settle() => _sent.Then(sent =>
    {
        if (sent || _lastResult.Get() is not { } result) return Promise<bool>.Resolved(sent);
        return _selfInfo.HasUserName ? Send(result) : Ask(result);
    });

    private IPromise<bool> Ask(RatingModel result)
    {
        var answer = new Promise<bool>();
        _dialogService.Confirm("#infoTitle", "#dlgCfrm_saveRatingDesc", choice =>
        {
            if (choice == ConfirmDialog.ConfirmResult.YES) Send(result).Done(answer.Resolve);
            else
            {
                // Escape only closes the question, which the next start asks again.
                if (!Keys.WentDown(Key.Escape)) _lastResult.Delete();
                answer.Resolve(false);
            }
        });
        return answer;
    }

    private IPromise<bool> Send(RatingModel result) => _ratingNetService.Save(result)
        .Then(saved =>
        {
            // A player who has to choose a name first may go back without one.
            if (saved) _lastResult.Delete();
            return saved;
        })
        .Catch(error =>
        {
            _logger.Error("The result can't be saved", error);
            return false;
        });
}
