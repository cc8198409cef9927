namespace Noxel.Player;

/// <summary>A body that traps and scenes can hold. Each lock needs an unlock of its own.</summary>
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

/// <summary>A trap of any kind that holds its victim until he has tapped himself free.</summary>
public interface IHolder
{
    ILocked? Victim { get; }

    /// <summary>Counts one tap of the victim.</summary>
    void IncreaseCountClicks();
    bool CanRelease();
    void Release();
}

public interface IDieable
{
    void Die();
}

/// <summary>A body that is put in its place at the start of each day.</summary>
public interface ISpawnObject
{
    void Spawn(Position position);
}
