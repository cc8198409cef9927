namespace Noxel.Monster;

public enum SuspenseWish
{
    NONE = 0,
    COME_NEARER = 1,
    GO_AWAY = 2,

    /// <summary>The monster stays near its bed.</summary>
    STAY_HOME = 3,
}

/// <summary>Tension and rest take turns: the monster stays near the player for a while, leaves him alone, and is back before he has forgotten it.</summary>
internal sealed class Suspense
{
    /// <summary>Seconds at the start of each day for which the monster stays near its bed, so that the player can gather what he has lost.</summary>
    private const float Morning = 110;

    /// <summary>Seconds for which the monster stays near the player, and for which it stays away.</summary>
    private const float Tension = 38, Rest = 85;

    /// <summary>Metres within which the player feels that the monster is there.</summary>
    private const float Near = 11;

    private float _began;

    /// <summary>The player's strain, from 0 (rested) to 1 (the monster has to leave him alone).</summary>
    private float _strain;
    private bool _leaves;

    public SuspenseWish Wish => Clock.Time < _began + Morning ? SuspenseWish.STAY_HOME : _leaves ? SuspenseWish.GO_AWAY : SuspenseWish.COME_NEARER;

    public void BeginDay() => (_began, _strain, _leaves) = (Clock.Time, 0, false);

    public void EndMorning() => _began = float.NegativeInfinity;

    public void Watch(Vector3 monster, Vector3 player)
    {
        var near = !NoxelWorld.IsDifferentFloor(monster, player) && Vector3.Distance(monster, player) < Near;
        _strain = Math.Clamp(_strain + Clock.Delta / (near ? Tension : -Rest), 0, 1);
        _leaves = _strain >= 1 || _leaves && _strain > 0;
    }
}
