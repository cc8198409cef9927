/*
 * Lets the API client renew its token by logging in again through AuthEndpoint.FetchToken. Without
 * a stored user it rejects with a TokenException and doesn't ask the server.
 */
namespace Noxel.Auth;

/// <summary>Gets a new token with the stored user's password.</summary>
public sealed class NoxelTokenResolver : IApiTokenResolver
{
    [Inject] private AuthUserService _authUserService = null!;
    [Inject] private AuthEndpoint _authEndpoint = null!;

    public IPromise<Token> Resolve() => _authUserService.GetAuthUser() is { } user
        ? _authEndpoint.FetchToken(user.Login, user.Password)
        : Promise<Token>.Rejected(new TokenException("auth user not found"));
}
