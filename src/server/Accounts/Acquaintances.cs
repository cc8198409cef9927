using System.Collections.Concurrent;

namespace GameServer;

/// <summary>
/// Which other users a player may look up: for an hour, the owner of an account that the player has proved to hold as well.
/// </summary>
internal sealed class Acquaintances
{
    private const int Seconds = 3600;

    private readonly ConcurrentDictionary<(long User, long Other), long> _until = [];

    public void Introduce(long user, long other, long now) => _until[(user, other)] = now + Seconds;

    public bool MayAsk(long user, long other, long now) =>
        user == other || (_until.TryGetValue((user, other), out var until) && now <= until);
}
