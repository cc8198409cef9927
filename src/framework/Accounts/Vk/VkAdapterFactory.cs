namespace Kessor.Auth.Driver.VkAdapter;

/// <summary>Chooses how to sign in at the social network: with the network's app where it is installed, else on a page inside the game.</summary>
public sealed class VkAdapterFactory
{
    private const string VkAppAndroidPackageName = "com.vkontakte.android";

    [Inject] private IoCProvider<VkAndroidAdapter> _vkAndroidAdapter = null!;
    [Inject] private IoCProvider<VkInAppBrowserAdapter> _vkInAppBrowserAdapter = null!;
    private VkConfig _config = null!;

    public void Configure(Configuration configuration) => _config = new VkConfig(
        configuration.GetString("vkApiId") ?? "",
        configuration.GetString("vkRedirectUrl") ?? "",
        configuration.GetString("vkApiVersion") ?? "",
        configuration.GetString("oauthHost") ?? "");

    public IVkAdapter GetAdapter()
    {
        var adapter = (AppUtils.IsAppInstalled(VkAppAndroidPackageName) ? _vkAndroidAdapter.Get() : null) as IVkAdapter
            ?? _vkInAppBrowserAdapter.Require();
        adapter.Configure(_config);
        return adapter;
    }
}
