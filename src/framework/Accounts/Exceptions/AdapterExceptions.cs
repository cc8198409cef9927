/*
 * Carries a failed sign-in to the caller in a form that shows whether the player cancelled it:
 * AdapterException by a flag, SignInException by a text code.
 */
namespace Kessor.Auth.Adapter.Exception;

/// <summary>A provider's sign-in failed.</summary>
public sealed class AdapterException(string message, System.Exception? innerException, bool cancelled = false)
    : System.Exception(message, innerException)
{
    /// <summary>
    /// For failures without an underlying exception; InnerException stays null.
    /// </summary>
    public AdapterException(string message, bool cancelled = false) : this(message, null, cancelled)
    {
    }

    /// <summary>The player cancelled the sign-in.</summary>
    public bool Cancelled { get; } = cancelled;
}

public sealed class SignInException(string code, string message, System.Exception? innerException = null)
    : System.Exception(message, innerException)
{
    /// <summary>
    /// Code isn't limited to these two constants, as the constructor takes any text.
    /// </summary>
    public const string FAIL = "fail";
    public const string CANCELLED = "cancelled";

    public string Code { get; } = code;
}
