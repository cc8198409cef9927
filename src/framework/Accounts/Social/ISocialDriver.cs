namespace Kessor.Auth.Driver;

/// <summary>A social network: who the player is there, and which friends play too.</summary>
public interface ISocialDriver
{
    void Configure(Configuration configuration);

    IPromise Logout();

    /// <summary>Gives null when the friends can't be loaded.</summary>
    IPromise<SocialFriends?> GetAppFriends();

    IPromise<SocialUser> GetUserInfo();

    IPromise<SocialGroups> GetAppGroups();

    bool LoggedIn { get; }
}
