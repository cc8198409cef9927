namespace Noxel.Money;

public sealed class MoneyModel
{
    /// <summary>The soft currency.</summary>
    public int Buttons { get; set; }
}

public sealed class MoneyEvent(string name) : GameEvent(name)
{
    public const string UPDATED = "moneyUpdated";
}
