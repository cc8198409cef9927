/*
 * Names the outcomes of a login; LoginResult counts only OK as success.
 */
namespace Kessor.Auth.Model;

public enum LoginResultCode
{
    OK = 0,
    LOGIN_NOT_FOUND = 1,
    INVALID_PASSWORD = 2,
}
