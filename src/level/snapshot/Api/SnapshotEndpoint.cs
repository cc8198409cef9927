namespace Noxel.Snapshot.Api;

public sealed class SnapshotEndpoint
{
    /// <summary>The parameter by which a call brings a game along.</summary>
    public const string GAME = "gameSnapshotDto";

    private const int MaxRetryCount = 5;
    private const int TimeoutSeconds = 60;

    [Inject] private ApiClient _apiClient = null!;

    public IPromise<bool> Save(GameSnapshot snapshot) => SendWith<bool>(snapshot, Call("snapshot/save"));

    /// <summary>Serialises the game on another thread, so that the picture doesn't stop.</summary>
    public IPromise<T> SendWith<T>(GameSnapshot snapshot, ApiRequest.Builder call) =>
        Task.Run(() => new GameSnapshotDto(TransferObjectSerializer.SerializeObject(snapshot))).AsPromise()
            .Then(dto => Send<T>(call.AddParam(GAME, dto)));

    public IPromise<T> Send<T>(ApiRequest.Builder call) => _apiClient.Request<T>(call.Build());

    public IPromise<GameSnapshot> Load() => LoadBytes().Then(Read);

    public IPromise<byte[]> LoadBytes() => Send<GameSnapshotDto>(Call("snapshot/load")).Then(dto => dto.Object);

    /// <exception cref="Exception">The bytes are damaged. The exception may be of any type.</exception>
    public static GameSnapshot Read(byte[] game) =>
        TransferObjectSerializer.DeserializeObject<GameSnapshot>(game) ?? throw new InvalidDataException("The saved game is empty");

    public IPromise<bool> Delete() => Send<bool>(Call("snapshot/delete"));

    public IPromise<bool> HasSaved() => Send<bool>(Call("snapshot/hasSaved"));

    private static ApiRequest.Builder Call(string path) => ApiRequest.Create(path).MaxRetryCount(MaxRetryCount).Timeout(TimeoutSeconds);
}
