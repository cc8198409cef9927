/*
 * Holds the settings that the weapon, ammunition and bullet controllers read; a box fits a weapon
 * if both models name the same WeaponType.
 */
namespace Noxel.Location.Model;

public enum WeaponType
{
    SLINGSHOT = 0,
    STUN_GUN = 1,
}

public enum BulletType
{
    ROCK = 0,
    STUN_BULLET = 1,
}

public sealed class WeaponModel : ToolModel
{
    public WeaponType WeaponType { get; private set; }
    /// <summary>
    /// By default a single round fills the weapon, so it must be loaded again after each shot.
    /// </summary>
    public int MaxAmmoSize { get; private set; } = 1;
}

public sealed class AmmoBoxModel : InteractDistanceModel
{
    /// <summary>If negative, the box never becomes empty.</summary>
    public int MaxAmmoCount { get; private set; } = -1;
    public WeaponType WeaponType { get; private set; }
}

public sealed class BulletModel : PrefabModel
{
    public BulletType BulletType { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.BULLET;
}
