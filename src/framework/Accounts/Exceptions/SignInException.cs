/*
 * Adds a text code to the message and the cause, with constants for failure and cancelling.
 */
namespace Kessor.Auth.Adapter.Exception;

public sealed class SignInException(string code, string message, System.Exception? innerException = null)
    : System.Exception(message, innerException)
{
    public const string FAIL = "fail";
    public const string CANCELLED = "cancelled";

    public string Code { get; } = code;
}
