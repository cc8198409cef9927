namespace Kessor.Auth.Exception;

/// <summary>No user is stored to log in with.</summary>
public sealed class LoginException : System.Exception;
