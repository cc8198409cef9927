/*
 * Registers the injected web store under the name "WexStore" when the module is configured.
 */
namespace BillingClientApi.Billing.Store.Wex;

public sealed class WexStoreModule : PurchasingModule
{
    public const string WEX_STORE = "WexStore";

    [Inject] private WexStore _wexStore = null!;

    public override void Configure() => RegisterStore(WEX_STORE, _wexStore);
}
