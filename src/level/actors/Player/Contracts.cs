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

public interface IDieable
{
    void Die();
}

/// <summary>A body that starts each day at its place.</summary>
public interface ISpawnObject
{
    void Spawn(Position position);
}
