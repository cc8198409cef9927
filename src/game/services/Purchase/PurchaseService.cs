using System.Globalization;

namespace Noxel.Purchase;

/// <summary>What the game sells for money, by its own ids.</summary>
public sealed class PurchaseService : SceneComponent
{
    public const string VIP_PRODUCT_ID = "vip";

    [Inject] private BillingService _billingService = null!;
    [Inject] private WexEndpoint _wexEndpoint = null!;
    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private DescriptorCollection<BillingProductDescriptor> _productDescriptors = null!;

    /// <summary>Opens the store. The game's data must be there.</summary>
    public void Init()
    {
        var type = BillingStoreTypeExtension.ValueOf(Config.Billing.StoreType);
        if (type == BillingStoreType.WEX)
        {
            _wexEndpoint.Configure(Config.Billing.WexEndpointUrl, Config.Billing.ProjectName,
                RegionInfo.CurrentRegion.ISOCurrencySymbol, _selfInfo.User!.Id.ToString());
        }
        var products = _productDescriptors.ToDictionary(product => product.StoreProductId, product => product.ProductType);
        _billingService.Init(BillingConfig.Create(products).SetStoreType(type));
    }

    /// <summary>Resolves with the product's id in the store when the game server has booked it.</summary>
    public IPromise<string> Buy(string productId) => _billingService.Purchase(_productDescriptors.Require(productId).StoreProductId);

    public IPromise<string> BuyVip() => Buy(VIP_PRODUCT_ID);

    /// <summary>Null when the store is closed or doesn't sell the product.</summary>
    public BillingProductModel? GetBillingProduct(string productId) =>
        _billingService.Initialized && _productDescriptors.FirstOrDefault(product => product.Id == productId) is { } wanted
            ? _billingService.AvailableProducts.FirstOrDefault(product => product.StoreProductId == wanted.StoreProductId)
            : null;
}
