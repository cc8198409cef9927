namespace Noxel.Monster;

/// <summary>A body that can be led.</summary>
public interface IMonsterController
{
    void Move(Vector3 point);

    /// <summary>Turns a little towards the point; called each frame.</summary>
    void Rotate(Vector3 point);

    /// <summary>Resolves when the animation has begun.</summary>
    IPromise SetAnimation(MonsterAnimationType type);
}
