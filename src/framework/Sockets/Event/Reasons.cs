/*
 * Numbers the reasons for failed logins, ended sessions and failed reconnects. Server messages
 * cast a received int to these types, so the values belong to the protocol and an unlisted number
 * can turn up.
 */
namespace Vantor.Qor.Client.Event;

public enum LoginFailedReason
{
    UNDEFINED = 0,
    INVALID_ZONE = 1,
    ZONE_IS_FULL = 2,
    AUTH_FAILED = 3,
    ALREADY_LOGGED_IN = 5,
    ZONE_DESTROYING = 6,
    TRY_AGAIN = 7,
    TIMEOUT = 8,
}

public enum LogoutReason
{
    UNDEFINED = 0,
    CLIENT_REQUEST = 1,
    CONNECTION_LOST = 2,
    OLD_SESSION = 3,
    IDLE_TIMEOUT = 4,
    USER_BANNED = 5,
    MAINTENANCE = 6,
}

public enum ReconnectFailedReason
{
    ALREADY_CONNECTED = 0,
    INVALID_ZONE = 1,
    INVALID_USER = 2,
    INVALID_RECONNECT_KEY = 3,
    DISCONNECT = 4,
    TIMEOUT = 5,
}
