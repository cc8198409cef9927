/*
 * Maps each account type to the adapter that signs in with it. The container fills the injected
 * fields, Configure then puts the adapters into the table and passes the settings on to them, and
 * only after that can GetAdapter and Adapters find anything.
 */
namespace Kessor.Auth.Adapter;

/// <summary>Finds the adapter for a kind of account.</summary>
public sealed class AccountAdapterFactory
{
    [Inject] private FakeAccountAdapter _fakeAccountAdapter = null!;
    [Inject] private GooglePlayGameAccountAdapter _googlePlayGameAccountAdapter = null!;
    [Inject] private DeviceAccountAdapter _deviceAccountAdapter = null!;
    [Inject] private AppleGameCenterAccountAdapter _appleGameCenterAccountAdapter = null!;
    [Inject] private FacebookAccountAdapter _facebookAccountAdapter = null!;
    [Inject] private AppleAccountAdapter _appleAccountAdapter = null!;
    [Inject] private GoogleAccountAdapter _googleAccountAdapter = null!;

    private readonly OrderedDictionary<AccountType, IAccountAdapter> _adapters = [];

    /// <summary>
    /// A new list on each read, in the order in which Configure added the adapters, so a caller may
    /// change it without touching the table.
    /// </summary>
    public List<IAccountAdapter> Adapters => [.. _adapters.Values];

    /// <summary>Must be called only once.</summary>
    public void Configure(SceneObject container, Configuration configuration)
    {
        // Add throws on a key that is already there, so a second call of Configure fails on this
        // line.
        _adapters.Add(AccountType.FAKE, _fakeAccountAdapter);
        _adapters.Add(AccountType.GOOGLE_PLAY_GAMES, _googlePlayGameAccountAdapter);
        _adapters.Add(AccountType.DEVICE, _deviceAccountAdapter);
        _adapters.Add(AccountType.APPLE_GAME_CENTER, _appleGameCenterAccountAdapter);
        _adapters.Add(AccountType.FACEBOOK, _facebookAccountAdapter);
        _adapters.Add(AccountType.APPLE, _appleAccountAdapter);
        _adapters.Add(AccountType.GOOGLE, _googleAccountAdapter);
        foreach (var adapter in _adapters.Values) adapter.Configure(container, configuration);
    }

    /// <summary>
    /// A type without an adapter throws here at once instead of giving a rejected promise.
    /// </summary>
    public IAccountAdapter GetAdapter(AccountType type) => _adapters.TryGetValue(type, out var adapter)
        ? adapter
        : throw new KeyNotFoundException($"There is no sign-in for accounts of the type {type}");
}
