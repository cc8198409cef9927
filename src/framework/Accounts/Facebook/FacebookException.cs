/*
 * Carries a login failure with its reason, and tells a cancelled login from a failed one.
 */
namespace Kessor.Auth.Driver.Exception;

public sealed class FacebookException(string message, string? errorReason, bool cancelled) : System.Exception(message)
{
    public string? ErrorReason { get; } = errorReason;

    /// <summary>The player cancelled the login.</summary>
    public bool Cancelled { get; } = cancelled;
}
