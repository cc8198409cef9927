/*
 * Keeps the ids of the decor put up, in step with the server. RoomService loads them through
 * RoomEndpoint at the start and after each user update, and changes its copy only when the server
 * has agreed. Each load or change raises RoomEvent.UPDATED, which carries no data, so listeners
 * ask HasDecor for the new state.
 */
namespace Noxel.Room;

/// <summary>The decor that the player has put up.</summary>
public sealed class RoomModel
{
    public List<string> Decors { get; init; } = [];
}

public sealed class RoomEvent(string name) : GameEvent(name)
{
    public const string UPDATED = "RoomUpdated";
}

public sealed class RoomEndpoint
{
    private const int MaxRetryCount = 5;

    [Inject] private ApiClient _apiClient = null!;

    public IPromise<RoomModel> GetRoomDecor() =>
        _apiClient.Request<RoomModel>(ApiRequest.Create("room/get").MaxRetryCount(MaxRetryCount).Build());

    public IPromise<bool> AddRoomDecor(string decorId) => Change("room/addDecor", decorId);

    public IPromise<bool> RemoveRoomDecor(string decorId) => Change("room/removeDecor", decorId);

    /// <summary>
    /// False means that the server refused; a request that fails rejects the promise instead.
    /// </summary>
    private IPromise<bool> Change(string path, string decorId) =>
        _apiClient.Request<bool>(ApiRequest.Create(path).AddParam("decorId", decorId).MaxRetryCount(MaxRetryCount).Build());
}

/// <summary>Knows and changes how the house is decorated. The server keeps it; a level shows it from its beginning.</summary>
public sealed class RoomService : GameEventDispatcher, INetInitializable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<RoomService>();

    [Inject] private RoomEndpoint _roomEndpoint = null!;
    [Inject] private UserService _userService = null!;
    [Inject] private IoCProvider<RoomDescriptor> _roomDescriptor = null!;
    /// <summary>
    /// Null until the first load succeeds. A later load replaces it only on success, so the old
    /// decor stays valid meanwhile and after a failure.
    /// </summary>
    private RoomModel? _room;

    public IPromise Initialize()
    {
        // Nobody waits for this reload and InitRoomModel has already logged the error, so it is
        // dropped here. The first load passes its error on to the caller.
        _userService.AddListener<UserEvent>(UserEvent.UPDATED, _ => InitRoomModel().Catch(_ => { }).Done());
        return InitRoomModel();
    }

    public IPromise InitRoomModel() => _roomEndpoint.GetRoomDecor().Then(room =>
    {
        _room = room;
        Dispatch(new RoomEvent(RoomEvent.UPDATED));
    }).Catch(error =>
    {
        _logger.Error("Can't get the room's decor", error);
        return Promise.Rejected(error);
    });

    public bool HasDecor(string decorId) => Require().Decors.Contains(decorId);

    /// <summary>Puts up a decor in place of the one that was there. Resolves with false when the server refuses.</summary>
    public IPromise<bool> AddDecor(string decorId)
    {
        // Stops an unknown id before the server hears of it, and so ensures that RequireDecor
        // finds the decor once the server has agreed.
        if (_roomDescriptor.Require().GetDecor(decorId) is null) return Promise<bool>.Rejected(new ArgumentException($"There is no decor {decorId}"));
        return _roomEndpoint.AddRoomDecor(decorId).Then(added =>
        {
            if (!added) return false;
            // Must come before the Add, or it would remove the new decor as well, which has the
            // same container. If A hangs on wall 1 and B on wall 2, adding C for wall 1 turns [A,
            // B] into [B, C]. Adding A again still leaves it in the list once.
            ExcludeDisparateDecor(decorId);
            Require().Decors.Add(decorId);
            Dispatch(new RoomEvent(RoomEvent.UPDATED));
            return true;
        });
    }

    public IPromise<bool> RemoveDecor(string decorId) => _roomEndpoint.RemoveRoomDecor(decorId).Then(removed =>
    {
        if (!removed) return false;
        // Does nothing if the id isn't in the list; the event is raised all the same.
        Require().Decors.Remove(decorId);
        Dispatch(new RoomEvent(RoomEvent.UPDATED));
        return true;
    });

    private RoomModel Require() => _room ?? throw new InvalidOperationException("The room has not been loaded yet");

    private void ExcludeDisparateDecor(string decorId)
    {
        var room = _roomDescriptor.Require();
        var container = room.RequireDecor(decorId).ContainerName;
        // An id that the descriptor doesn't know has no container to compare, so it stays in the
        // list.
        Require().Decors.RemoveAll(applied => room.GetDecor(applied)?.ContainerName == container);
    }
}

public sealed class RoomModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<RoomService>();
        container.RegisterSingleton<RoomEndpoint>();
        container.RegisterSingleton<DecorRoomWorldService>();
        container.RegisterChecker<RoomDecorChecker>(ConditionType.DECOR);
        container.RegisterChecker<ExcludedDecorChecker>(ConditionType.EXCLUDED_DECOR);
        container.RegisterChecker<IncludedDecorChecker>(ConditionType.INCLUDED_DECOR);
    }
}
