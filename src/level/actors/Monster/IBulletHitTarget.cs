namespace Noxel.Monster;

public interface IBulletHitTarget
{
    /// <param name="stunTime">Seconds for which the bullet stuns the target.</param>
    void HitByBullet(BulletType bulletType, int stunTime);
}
