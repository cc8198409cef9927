namespace Noxel.Money;

/// <summary>
/// The player's buttons, which are the game's money. They are found in the house, given each day, in the season and for
/// videos, and sold. The server keeps the balance; changes made here only repeat what the server has booked.
/// </summary>
public sealed class MoneyService : GameEventDispatcher
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<MoneyService>();

    [Inject] private SelfInfo _selfInfo = null!;

    public int Money
    {
        get => _selfInfo.Money.Buttons;
        set
        {
            _selfInfo.Money.Buttons = value;
            Dispatch(new MoneyEvent(MoneyEvent.UPDATED));
        }
    }

    public void Add(int count) => Money += count;

    /// <summary>Does nothing when the player has fewer buttons; callers check <see cref="HasMoney"/> first.</summary>
    public void Sub(int count)
    {
        if (count <= 0) return;
        if (HasMoney(count)) Money -= count;
        else _logger.Warn($"Not enought money ={count} available={Money}");
    }

    public bool HasMoney(int count) => Money >= count;
}
