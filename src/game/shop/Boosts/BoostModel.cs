namespace Noxel.Boost.Model;

/// <summary>What is in one of the three pockets for boosts.</summary>
public sealed class BoostModel
{
    public string BoostId { get; init; } = "";

    /// <summary>Whether the pocket is empty. A click on it opens the shop.</summary>
    public bool IsShop => BoostId == BoostService.BOOST_SHOP_ID;

    public static BoostModel CreateShop() => new() { BoostId = BoostService.BOOST_SHOP_ID };
}

public sealed class BoostShopEvent(string name, BoostModel? boostModel) : GameEvent(name)
{
    public const string UPDATED = "BoostsUpdated";
    public const string Add = "BoostAdd";
    public const string Remove = "BoostRemove";

    /// <summary>The boost that has changed. Null when all may have.</summary>
    public BoostModel? BoostModel { get; } = boostModel;
}
