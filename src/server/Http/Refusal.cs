namespace GameServer;

/// <summary>The number "c" in an error answer. The game reacts to some of them, for instance by signing in again.</summary>
internal enum ErrorCode
{
    TokenExpired = 3,
    TokenUnknown = 10,
    Duplicate = 11,
    UnknownPath = 100,
    BadField = 101,
    AgainstTheRules = 102,
    NoSuchRecord = 103,
    NotAllowed = 104,
    TooLarge = 105,
    BadSignature = 106,
    Internal = 500,
    OldVersion = 1003,
}

/// <summary>A call that is answered with an error. The message goes to the client and repeats nothing that it sent.</summary>
internal sealed class Refusal(ErrorCode code, string message) : Exception(message)
{
    public ErrorCode Code => code;

    public int Status => code switch
    {
        ErrorCode.TokenExpired or ErrorCode.TokenUnknown => 401,
        ErrorCode.Duplicate => 409,
        ErrorCode.UnknownPath or ErrorCode.NoSuchRecord => 404,
        ErrorCode.AgainstTheRules => 409,
        ErrorCode.NotAllowed or ErrorCode.BadSignature => 403,
        ErrorCode.TooLarge => 413,
        ErrorCode.Internal => 500,
        _ => 400,
    };
}
