namespace Noxel.Snapshot.Service;

/// <summary>
/// Keeps saved games on the server. Its calls go one after the other, so that an older game never overwrites a newer one, and
/// a game that has ended never comes back.
/// </summary>
public sealed class SnapshotNetService : INetInitializable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SnapshotNetService>();

    [Inject] private SnapshotRepository _snapshotRepository = null!;
    [Inject] private SnapshotAutosaveRepository _autosaveRepository = null!;
    [Inject] private KnownHouseRepository _knownHouseRepository = null!;
    [Inject] private EndedGameRepository _endedGameRepository = null!;
    [Inject] private BrokenGameRepository _brokenGameRepository = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private SnapshotEndpoint _endpoint = null!;
    [Inject] private ResourceService _resourceService = null!;
    [Inject] private NetworkAccessService _networkAccessService = null!;
    [Inject] private AsideGames _asideGames = null!;

    /// <summary>Snapshots with lower numbers are out of date: a newer one is on its way, or their game is over.</summary>
    private int _newest;

    /// <summary>Snapshots up to this number belong to games that are over.</summary>
    private int _ended;

    private Promise _nextSave = new();

    /// <summary>Resolves when the server has answered all calls made so far, whatever it said.</summary>
    public IPromise Idle { get; private set; } = Promise.Resolved();

    /// <summary>Resolves when the server has saved the next game, or deleted one that is over. Rejects if the player goes back to the last saved game instead.</summary>
    public IPromise NextSave => _nextSave;

    /// <summary>Looks for a saved game, and always resolves. A game that can't be used is put aside, and comes back when it can.</summary>
    public IPromise Initialize() => FindSavedGame().AsPromise().Catch(error => _logger.Error("Initialize SnapshotService error", error));

    /// <summary>
    /// Looks again for a saved game that could not be restored. This device may have remembered the wrong version of the house after
    /// an update, so the game is put aside only after the second failure.
    /// </summary>
    public IPromise CheckAgain()
    {
        if (_snapshotRepository.Get() is { } game) _brokenGameRepository.Set(Broken(game, HasFailed(game, 1) ? 2 : 1));
        _knownHouseRepository.Delete();
        _snapshotRepository.Delete();
        return Initialize();
    }

    /// <summary>Resolves with false if the server refuses the game, which then can't be resumed.</summary>
    public IPromise<bool> Save(GameSnapshot gameSnapshot)
    {
        if (!_networkAccessService.IsInternetReachability()) return NotReachable<bool>();
        _newest = Math.Max(_newest, gameSnapshot.Number);
        return InTurn(() => gameSnapshot.Number < _newest ? Promise<bool>.Resolved(true) : Upload(gameSnapshot));
    }

    /// <summary>Makes a call and saves the game in one step: the server takes both or neither.</summary>
    public IPromise<T> SendWith<T>(GameSnapshot? gameSnapshot, ApiRequest.Builder call)
    {
        if (gameSnapshot == null) return _endpoint.Send<T>(call);
        _newest = Math.Max(_newest, gameSnapshot.Number);
        return InTurn(() => gameSnapshot.Number <= _ended
            ? _endpoint.Send<T>(call)
            : _endpoint.SendWith<T>(gameSnapshot, call).Then(answer =>
            {
                if (answer is not false) OnSaved(gameSnapshot);
                return answer;
            }));
    }

    /// <summary>Loads the saved game, whichever version of the house it was saved in.</summary>
    public IPromise<GameSnapshot> Load()
    {
        if (!_networkAccessService.IsInternetReachability()) return NotReachable<GameSnapshot>();
        _logger.Info("Start load gameSnapshot from server");
        return Reported("Load gameSnapshot error", InTurn(_endpoint.Load).Then(loaded =>
        {
            _logger.Debug("Load gameSnapshot from server completed success");
            _snapshotRepository.Set(loaded);
            // Whatever happened in the house after this game was saved is undone.
            _autosaveRepository.Delete();
            TakeNextSave().Reject(new PromiseCancelled("The player went back to the last saved game"));
            return loaded;
        }));
    }

    /// <summary>Deletes the game that is over, and always resolves: what the server can't delete now, the next start deletes.</summary>
    public IPromise Delete()
    {
        if (_sessionRepo.Get() is { } ended) _endedGameRepository.Set(SavedGameId.Of(ended.SessionSpawnScenario));
        return DeleteSaved();
    }

    public IPromise<bool> HasSaved() => InTurn(_endpoint.HasSaved);

    public bool ExistsSnapshot() => _snapshotRepository.Exists();

    private IPromise DeleteSaved()
    {
        _snapshotRepository.Delete();
        _autosaveRepository.Delete();
        _ended = GameSnapshot.LastNumber;
        _newest = _ended + 1;
        _logger.Info("Start Delete gameSnapshot");
        return InTurn(() => _endpoint.HasSaved().Then(saved => saved ? _endpoint.Delete() : Promise<bool>.Resolved(true))).Then(
            deleted =>
            {
                if (deleted)
                {
                    _endedGameRepository.Delete();
                    TakeNextSave().Resolve();
                }
                else _logger.Error("Delete gameSnapshot error");
            },
            error => _logger.Error("Delete gameSnapshot error", error));
    }

    private static IPromise<T> NotReachable<T>() => Promise<T>.Rejected(new NetworkAccessException("Network not reachable"));

    private static IPromise<T> Reported<T>(string message, IPromise<T> call)
    {
        var answer = new Promise<T>();
        call.Done(answer.Resolve, error =>
        {
            _logger.Error(message, error);
            answer.Reject(error);
        });
        return answer;
    }

    private IPromise<bool> Upload(GameSnapshot gameSnapshot)
    {
        _logger.Info("Start save gameSnapshot in server");
        return Reported("Save gameSnapshot error", _endpoint.Save(gameSnapshot).Then(saved =>
        {
            if (!saved) return false;
            _logger.Debug("Save gameSnapshot in server completed success");
            OnSaved(gameSnapshot);
            return true;
        }));
    }

    private void OnSaved(GameSnapshot gameSnapshot)
    {
        if (gameSnapshot.Number >= _newest)
        {
            _snapshotRepository.Set(gameSnapshot);
            // The new game has overwritten the one that had ended.
            _endedGameRepository.Delete();
        }
        var house = HouseOf(gameSnapshot);
        if (_knownHouseRepository.Get() != house) _knownHouseRepository.Set(house);
        TakeNextSave().Resolve();
    }

    private Promise TakeNextSave()
    {
        var save = _nextSave;
        _nextSave = new Promise();
        return save;
    }

    private static KnownHouse HouseOf(GameSnapshot gameSnapshot) => new(Config.Version, gameSnapshot.Version);

    private async Task FindSavedGame()
    {
        if (await HasSaved().AsTask())
        {
            var saved = await InTurn(_endpoint.LoadBytes).AsTask();
            var game = await Usable(saved);
            if (game != null && _endedGameRepository.Get() != SavedGameId.Of(game))
            {
                _snapshotRepository.Set(game);
                return;
            }
            // Kept in a file, since the next new game would overwrite it.
            if (game == null) _asideGames.Add(saved);
            await DeleteSaved().AsTask();
        }
        else if (_asideGames.Newest() is { } file && await Usable(SafeFile.Read(file)) is { } game && await Save(game).AsTask()) File.Delete(file);
    }

    private static BrokenGame Broken(GameSnapshot game, int failures) =>
        new(Config.Version, SavedGameId.Of(game), game.GameSessionSnapshot.SessionDuration, failures);

    private bool HasFailed(GameSnapshot game, int times) => _brokenGameRepository.Get() == Broken(game, times);

    /// <summary>Reads a saved game. Null when it is damaged, belongs to another house, or could not be restored before.</summary>
    private async Task<GameSnapshot?> Usable(byte[] saved)
    {
        try
        {
            var game = SnapshotEndpoint.Read(saved);
            if (HasFailed(game, 2)) return null;
            // This version of the program has saved games in the same version of the house, so the house needn't be loaded to compare them.
            if (_knownHouseRepository.Get() == HouseOf(game)) return game;
            var house = await _resourceService.LoadPrefab(game.GameSessionSnapshot.Prefab).AsTask();
            return house.Master.Get<PrefabHouseModel>()?.Version == game.Version ? game : null;
        }
        catch (Exception error)
        {
            _logger.Warn("The saved game can't be read", error);
            return null;
        }
    }

    private IPromise<T> InTurn<T>(Func<IPromise<T>> call)
    {
        var answer = Idle.Then(call);
        Idle = answer.Then(_ => { }, _ => { });
        return answer;
    }
}
