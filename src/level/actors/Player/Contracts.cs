namespace Noxel.Player;

/// <summary>A body that traps and scenes can hold. Each lock wants its own unlock.</summary>
public interface ILocked
{
    void LockMovement();
    void UnlockMovement();
    bool IsMovementLocked { get; }
    void LockRotation();
    void UnlockRotation();
    bool IsRotationLocked { get; }
    bool CanBeLocked { get; }
}

/// <summary>A trap of any kind that keeps a body in its place until that has tapped itself free.</summary>
public interface IHolder
{
    ILocked? Victim { get; }

    /// <summary>One tap.</summary>
    void IncreaseCountClicks();
    bool CanRelease();
    void Release();
}

public interface IDieable
{
    void Die();
}

/// <summary>A body that starts each day at its place.</summary>
public interface ISpawnObject
{
    void Spawn(Position position);
}
