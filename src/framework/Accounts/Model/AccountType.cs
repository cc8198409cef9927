namespace Kessor.Auth.Model;

/// <summary>The kinds of account. Their numbers are sent to the server and stored.</summary>
public enum AccountType
{
    /// <summary>For tests.</summary>
    FAKE = 0,
    DEVICE = 1,
    GOOGLE_PLAY_GAMES = 2,
    APPLE_GAME_CENTER = 3,
    FACEBOOK = 4,
    VK = 5,
    APPLE = 6,
    GOOGLE = 7,
}
