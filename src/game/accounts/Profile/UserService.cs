namespace Noxel.User;

/// <summary>Calls about players. Tells its listeners when the signed-in player's profile changes.</summary>
public sealed class UserService : GameEventDispatcher
{
    [Inject] private UserEndpoint _userEndpoint = null!;

    public IPromise<SelfInfoDto> GetMe() => _userEndpoint.GetMe();

    public IPromise<SmallUserDto> GetUser(string userId) => _userEndpoint.GetUser(userId);

    /// <summary>False when the server refuses the name.</summary>
    public IPromise<bool> ChangeName(string newName) => _userEndpoint.ChangeName(newName);

    /// <summary>Asks the server, since the profile in the game may be out of date.</summary>
    public IPromise<bool> IsRoleAllowed(AclRole role) => _userEndpoint.GetMe().Then(me => me.User.Role >= role);
}
