namespace Kessor.Auth.Adapter;

/// <summary>Signs the player in at one provider of accounts.</summary>
public interface IAccountAdapter
{
    /// <summary>The adapter may put components of its own on the container object.</summary>
    void Configure(SceneObject container, Configuration configuration);

    /// <summary>Fails with an <see cref="Exception.AdapterException"/>.</summary>
    IPromise<AccountCredentials> SignIn();

    IPromise SignOut();
}
