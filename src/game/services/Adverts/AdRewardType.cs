namespace Noxel.Advert;

/// <summary>What the player gets for watching an advert.</summary>
public enum AdRewardType
{
    UNLOCK = 0,
    MONEY = 1,
}
