namespace Noxel.Console.Api;

/// <summary>Hands commands to the game server, which checks whether the user may give them.</summary>
public sealed class ConsoleCommandEndpoint
{
    private const int MaxRetryCount = 0;

    [Inject] private ApiClient _client = null!;

    /// <summary>False when the server didn't carry it out.</summary>
    public IPromise<bool> Execute(ConsoleCommand command)
    {
        var call = ApiRequest.Create("consoleCommand/execute").AddParam("command", command.Command).MaxRetryCount(MaxRetryCount);
        foreach (var (name, value) in command.Params) call.AddParam(name, value);
        return _client.Request<bool>(call.Build());
    }
}
