/*
 * Holds a storable copy of a Facebook access token, and the repository that keeps a single one
 * under "facebookToken". Create takes the values over from the token the SDK reported.
 */
namespace Kessor.Auth.Driver.Model
{
    /// <summary>The player's last login at the social network.</summary>
    public sealed class FbSocialToken
    {
        public string Token { get; set; } = "";
        public string UserId { get; set; } = "";
        public DateTime ExpirationTime { get; set; }
        public List<string> Permissions { get; set; } = [];

        /// <summary>
        /// Copies the permissions into a new list, so later changes to this one don't reach the
        /// access token.
        /// </summary>
        public static FbSocialToken Create(FacebookAccessToken accessToken) => new()
        {
            Token = accessToken.Text,
            UserId = accessToken.UserId,
            ExpirationTime = accessToken.ExpirationTime,
            Permissions = [.. accessToken.Permissions],
        };
    }
}

namespace Kessor.Auth.Driver.Repository
{
    public sealed class FbSocialTokenRepository() : ProtectedSingleRepository<FbSocialToken>("facebookToken");
}
