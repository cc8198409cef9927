namespace Noxel.Rating;

/// <summary>On this device, so that it outlives the program.</summary>
public sealed class LastResultRepository() : DereDud.Repository.LocalPrefsSingleRepository<RatingModel>("lastResult");

/// <summary>Keeps a result until it is on the leaderboard, or its player doesn't want it there.</summary>
public sealed class ResultKeeper
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ResultKeeper>();

    [Inject] private LastResultRepository _lastResult = null!;
    [Inject] private RatingNetService _ratingNetService = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private SelfInfo _selfInfo = null!;
    private IPromise<bool> _sent = Promise<bool>.Resolved(false);

    /// <summary>Whoever has no name is asked later, by <see cref="Settle"/>.</summary>
    public void Keep(RatingModel result)
    {
        _lastResult.Set(result);
        _sent = _selfInfo.HasUserName ? Send(result) : Promise<bool>.Resolved(false);
    }

    /// <summary>True when the result is on the leaderboard. What can't be sent holds nobody up, and is tried again at the next start.</summary>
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
                _lastResult.Delete();
                answer.Resolve(false);
            }
        });
        return answer;
    }

    private IPromise<bool> Send(RatingModel result) => _ratingNetService.Save(result)
        .Then(saved =>
        {
            _lastResult.Delete();
            return saved;
        })
        .Catch(error =>
        {
            _logger.Error("The result can't be saved", error);
            return false;
        });
}
