namespace Noxel.Money;

public sealed class MoneyModel
{
    /// <summary>The soft currency.</summary>
    public int Buttons { get; set; }
}
