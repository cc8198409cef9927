namespace Kessor.Auth.Adapter.Apple;

/// <summary>The provider's own software on this platform.</summary>
public interface IAppleSignIn
{
    bool Supported { get; }

    IAppleAuthManager CreateManager();
}

/// <summary>One attempt. It calls back out of <see cref="Update"/>.</summary>
public interface IAppleAuthManager
{
    /// <summary>Without asking for anything new. The credential may be of another kind than the one for a sign-in.</summary>
    void QuickLogin(Action<object> onSuccess, Action<AppleError> onError);

    /// <summary>Asks for the full name and the e-mail address.</summary>
    void LoginWithAppleId(Action<object> onSuccess, Action<AppleError> onError);

    /// <summary>Every frame.</summary>
    void Update();
}

public sealed record AppleIdCredential(string User, byte[] IdentityToken, byte[] AuthorizationCode)
{
    public override string ToString() => nameof(AppleIdCredential);
}

public sealed record AppleError(int Code, string CodeName, string Text)
{
    /// <summary>The player broke it off.</summary>
    public const int CANCELED = 1001;
}

/// <summary>Who has signed in fully on this device.</summary>
public sealed class AppleUser
{
    public string UserId { get; set; } = "";
}

public sealed class AppleUserRepository() : LocalPrefsSingleRepository<AppleUser>("appleUser");

/// <summary>For platforms that the provider has no software for.</summary>
public sealed class NoAppleSignIn : IAppleSignIn
{
    public bool Supported => false;

    public IAppleAuthManager CreateManager() => throw new PlatformNotSupportedException();
}
