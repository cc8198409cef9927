namespace Noxel.Advert;

/// <summary>What a view pays.</summary>
public enum AdRewardType
{
    UNLOCK = 0,
    MONEY = 1,
}
