namespace Noxel.Money;

/// <summary>What the player has to spend.</summary>
public sealed class MoneyModel
{
    /// <summary>The game's money.</summary>
    public int Buttons { get; set; }
}

public sealed class MoneyEvent(string name) : GameEvent(name)
{
    public const string UPDATED = "moneyUpdated";
}
