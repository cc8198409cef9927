namespace Noxel.Monster;

/// <summary>The monster's body, as far as other code may direct it.</summary>
public interface IMonsterController
{
    void Move(Vector3 point);

    /// <summary>Turns a little towards the point; called each frame.</summary>
    void Rotate(Vector3 point);

    /// <summary>Resolves when the animation has begun.</summary>
    IPromise SetAnimation(MonsterAnimationType type);
}
