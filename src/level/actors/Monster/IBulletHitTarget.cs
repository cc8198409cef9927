namespace Noxel.Monster;

public interface IBulletHitTarget
{
    /// <param name="stunTime">Seconds.</param>
    void HitByBullet(BulletType bulletType, int stunTime);
}
