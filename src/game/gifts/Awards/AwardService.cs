/*
 * Turns one award into a change of the player's money, inventory, room or skin, chosen by the
 * award's type. Decor and skins go into the inventory first and are then placed or put on at once.
 */
using System.Globalization;

namespace Noxel.Award;

/// <summary>The server has already given the player an award; this adds it to his belongings in the game and puts it to use.</summary>
public sealed class AwardService
{
    [Inject] private MoneyService _moneyService = null!;
    [Inject] private InventoryService _inventoryService = null!;
    [Inject] private RoomService _roomService = null!;
    [Inject] private SkinService _skinService = null!;

    public void ApplyAward(AwardDescriptor awardDescriptor)
    {
        switch (awardDescriptor.AwardType)
        {
            case AwardType.MONEY:
                // Value is text for every award type. Here it must be a whole number, such as "50"
                // for 50 buttons; otherwise parsing throws before any money is added.
                _moneyService.Add(int.Parse(awardDescriptor.Value, CultureInfo.InvariantCulture));
                break;
            case AwardType.DECOR:
                _inventoryService.AddInventory(awardDescriptor.Value);
                _roomService.AddDecor(awardDescriptor.Value).Done();
                break;
            case AwardType.SKIN:
                _inventoryService.AddInventory(awardDescriptor.Value);
                _skinService.ChangeSkin(awardDescriptor.Value).Done();
                break;
        }
    }
}

public sealed class AwardModule : IIoCModule
{
    public void Configure(IIoCContainer container) => container.RegisterSingleton<AwardService>();
}
