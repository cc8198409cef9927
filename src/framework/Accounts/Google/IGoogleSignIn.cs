namespace Kessor.Auth.Adapter.Google;

/// <summary>The provider's own software on this platform. Its tasks may end on any thread.</summary>
public interface IGoogleSignIn
{
    bool Configured { get; }

    void Configure(string webClientId, bool requestIdToken, bool useGameSignIn);

    Task<GoogleUser> SignIn();

    /// <summary>Signs in without asking the player.</summary>
    Task<GoogleUser> SignInSilently();

    void SignOut();

    /// <summary>The status code of the provider's services on this device; throws where they don't exist.</summary>
    int PlayServicesAvailability();
}

public sealed record GoogleUser(string UserId, string IdToken)
{
    public override string ToString() => nameof(GoogleUser);
}

public sealed class GoogleSignInException(string status, string message) : System.Exception(message)
{
    public string Status { get; } = status;
}

/// <summary>For platforms that the provider has no software for.</summary>
public sealed class NoGoogleSignIn : IGoogleSignIn
{
    public bool Configured => true;

    public void Configure(string webClientId, bool requestIdToken, bool useGameSignIn)
    {
    }

    public Task<GoogleUser> SignIn() => Task.FromException<GoogleUser>(new GoogleSignInException("NOT_AVAILABLE", "not available on this platform"));

    public Task<GoogleUser> SignInSilently() => SignIn();

    public void SignOut()
    {
    }

    public int PlayServicesAvailability() => throw new PlatformNotSupportedException("not available on this platform");
}
