/*
 * Tells listeners that MoneyService.Money was assigned; they read the balance there.
 */
namespace Noxel.Money;

public sealed class MoneyEvent(string name) : GameEvent(name)
{
    public const string UPDATED = "moneyUpdated";
}
