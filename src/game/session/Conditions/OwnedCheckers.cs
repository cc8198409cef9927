/*
 * Conditions that ask whether something is owned: a decor of the room or an item of the inventory.
 * ParseDescriptor first reads the ids from the descriptor's parameters into fields, and IsAllowed
 * later looks them up in the injected service. The answer follows what is owned at the time of
 * asking, and the objectId passed in plays no part in it.
 */
using IoC.Attribute;
using Noxel.Condition.Descriptor;
using Noxel.Inventory;
using Noxel.Room;

namespace Noxel.Condition;

public sealed class RoomDecorChecker : ConditionChecker
{
    [Inject] private RoomService _roomService = null!;
    private string _decor = "";

    public override void ParseDescriptor(ConditionDescriptor descriptor)
    {
        base.ParseDescriptor(descriptor);
        _decor = descriptor.Require("hasDecorId");
    }

    protected override bool IsAllowed(string? objectId) => _roomService.HasDecor(_decor);
}

/// <summary>About several at once.</summary>
public abstract class SeveralDecorsChecker(string parameter) : ConditionChecker
{
    [Inject] private RoomService _roomService = null!;
    private List<string> _decors = [];

    /// <summary>
    /// With an empty list this is false, so the excluded variant then allows and the included one
    /// refuses.
    /// </summary>
    protected bool OwnsAny => _decors.Exists(_roomService.HasDecor);

    /// <summary>The parameters are numbered from 0.</summary>
    public override void ParseDescriptor(ConditionDescriptor descriptor)
    {
        base.ParseDescriptor(descriptor);
        // Counts all parameters of the condition, so each must be a numbered one. Two parameters
        // with the prefix "excludedDecor" are read as excludedDecor0 and excludedDecor1.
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

public sealed class InventoryChecker : ConditionChecker
{
    [Inject] private InventoryService _inventoryService = null!;
    private string _item = "";

    public override void ParseDescriptor(ConditionDescriptor descriptor)
    {
        base.ParseDescriptor(descriptor);
        _item = descriptor.Require("hasInventoryId");
    }

    protected override bool IsAllowed(string? objectId) => _inventoryService.Inventory.HasItem(_item);
}
