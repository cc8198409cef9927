namespace Kessor.Auth.Adapter.Apple;

/// <summary>The provider's own sign-in software on this platform.</summary>
public interface IAppleSignIn
{
    bool Supported { get; }

    IAppleAuthManager CreateManager();
}

/// <summary>One attempt to sign in. Its callbacks are called from <see cref="Update"/>.</summary>
public interface IAppleAuthManager
{
    /// <summary>Signs in as the last user without asking for anything new. The credential isn't always an <see cref="AppleIdCredential"/>.</summary>
    void QuickLogin(Action<object> onSuccess, Action<AppleError> onError);

    /// <summary>Asks for the full name and the e-mail address.</summary>
    void LoginWithAppleId(Action<object> onSuccess, Action<AppleError> onError);

    /// <summary>Must be called every frame.</summary>
    void Update();
}

public sealed record AppleIdCredential(string User, byte[] IdentityToken, byte[] AuthorizationCode)
{
    public override string ToString() => nameof(AppleIdCredential);
}

public sealed record AppleError(int Code, string CodeName, string Text)
{
    /// <summary>The player cancelled the sign-in.</summary>
    public const int CANCELED = 1001;
}

/// <summary>The user of the last full sign-in on this device.</summary>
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
