namespace Noxel.Auth;

public static class AuthResultCodeExtension
{
    public static bool IsSuccess(this AuthResultCode code) => code == AuthResultCode.OK;

    /// <summary>The key of the text for the player; empty when there is none of its own.</summary>
    public static string GetMessage(this AuthResultCode code) => code switch
    {
        AuthResultCode.AUTH_ERROR => "#authError_authDenied",
        AuthResultCode.ACCOUNT_NOT_FOUND => "#authError_accountNotFound",
        AuthResultCode.ACCOUNT_ALREADY_REGISTERED => "#authError_accountAlreadyExist",
        _ => "",
    };
}
