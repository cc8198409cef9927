/*
 * Sends reports about games and days to the server: the public methods only choose the path, while
 * Send wraps the log as one parameter with a shared retry limit and returns the promise, leaving
 * failures to the caller.
 */
namespace Noxel.Session;

public sealed class SessionEndpoint
{
    private const int MaxRetryCount = 5;

    [Inject] private ApiClient _apiClient = null!;

    public IPromise LogSessionStart(SessionLogDto log) => Send("session/logSessionStart", log);

    public IPromise LogIterationStart(SessionLogDto log) => Send("session/logIterationStart", log);

    public IPromise LogIterationFinish(SessionLogDto log) => Send("session/logIterationFinish", log);

    public IPromise LogSessionFinish(SessionLogDto log) => Send("session/logSessionFinish", log);

    private IPromise Send(string path, SessionLogDto log) =>
        _apiClient.Request(ApiRequest.Create(path).AddParam("sessionLogDto", log).MaxRetryCount(MaxRetryCount).Build());
}
