/*
 * Conditions that depend on what the player has. ParseDescriptor must run before a check, as it
 * takes the ids from the descriptor. The check then asks a service about them each time, so the
 * answer follows the player's present state.
 */
namespace Noxel.Condition;

/// <summary>Whether the player owns what a parameter names.</summary>
public abstract class OwnedChecker(string parameter) : ConditionChecker
{
    private string _id = "";

    public override void ParseDescriptor(ConditionDescriptor descriptor)
    {
        base.ParseDescriptor(descriptor);
        _id = descriptor.Require(parameter);
    }

    /// <summary>
    /// The object being checked plays no part: the id from the descriptor decides.
    /// </summary>
    protected sealed override bool IsAllowed(string? objectId) => Owns(_id);

    protected abstract bool Owns(string id);
}

/// <summary>
/// DecorShopItemPanel uses the same HasDecor call to tell whether a decor is in use, whereas
/// InventoryChecker asks the inventory.
/// </summary>
public sealed class RoomDecorChecker() : OwnedChecker("hasDecorId")
{
    [Inject] private RoomService _roomService = null!;

    protected override bool Owns(string id) => _roomService.HasDecor(id);
}

public sealed class InventoryChecker() : OwnedChecker("hasInventoryId")
{
    [Inject] private InventoryService _inventoryService = null!;

    protected override bool Owns(string id) => _inventoryService.Inventory.HasItem(id);
}

public sealed class MonsterSkinChecker() : OwnedChecker("skin")
{
    [Inject] private SkinService _skinService = null!;

    protected override bool Owns(string id) => _skinService.HasSkin(id);
}

/// <summary>A condition about several decors at once.</summary>
public abstract class SeveralDecorsChecker(string parameter) : ConditionChecker
{
    [Inject] private RoomService _roomService = null!;
    private List<string> _decors = [];

    /// <summary>
    /// False for an empty list, so ExcludedDecorChecker then allows and IncludedDecorChecker
    /// refuses.
    /// </summary>
    protected bool OwnsAny => _decors.Exists(_roomService.HasDecor);

    /// <summary>The parameters are numbered from 0.</summary>
    public override void ParseDescriptor(ConditionDescriptor descriptor)
    {
        base.ParseDescriptor(descriptor);
        // The count covers the descriptor's whole parameter list: with 2 parameters it requires
        // excludedDecor0 and excludedDecor1, so the numbers must have no gap.
        _decors = [.. Enumerable.Range(0, descriptor.ConditionParameters.Count).Select(number => descriptor.Require($"{parameter}{number}"))];
    }
}

public sealed class ExcludedDecorChecker() : SeveralDecorsChecker("excludedDecor")
{
    protected override bool IsAllowed(string? objectId) => !OwnsAny;
}

public sealed class IncludedDecorChecker() : SeveralDecorsChecker("includedDecor")
{
    protected override bool IsAllowed(string? objectId) => OwnsAny;
}
