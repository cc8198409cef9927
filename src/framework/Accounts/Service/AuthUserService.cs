namespace Kessor.Auth.Service;

/// <summary>The user who is signed in on this device.</summary>
public sealed class AuthUserService
{
    [Inject] private AuthUserRepository _authUserRepository = null!;

    public AuthUser? GetAuthUser() => _authUserRepository.Get();

    public bool IsLoggedIn() => _authUserRepository.Exists();

    public void SaveAuthUser(AuthUser user) => _authUserRepository.Set(user);

    public void ClearAuthUser() => _authUserRepository.Delete();
}
