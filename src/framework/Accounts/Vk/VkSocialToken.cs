namespace Kessor.Auth.Driver.Model
{
    public sealed class VkSocialToken
    {
        public string Token { get; set; } = "";
        public string UserId { get; set; } = "";

        /// <summary>Always 0: the social network's tokens never expire.</summary>
        public long ExpirationTime { get; set; }
        public List<string> Permissions { get; set; } = [];

        public static VkSocialToken Create(string token, string userId, List<string> permissions, long expireTime) =>
            new() { Token = token, UserId = userId, Permissions = permissions, ExpirationTime = expireTime };
    }
}

namespace Kessor.Auth.Driver.Repository
{
    public sealed class VkTokenRepository() : ProtectedSingleRepository<VkSocialToken>("vkToken");
}
