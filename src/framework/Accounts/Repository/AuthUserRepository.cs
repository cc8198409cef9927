/*
 * Keeps the single AuthUser in the protected store under "login".
 */
namespace Kessor.Auth.Repository;

public sealed class AuthUserRepository() : ProtectedSingleRepository<AuthUser>(REPOSITORY_KEY)
{
    public const string REPOSITORY_KEY = "login";
}
