namespace Engine;

/// <summary>What an animator plays at a moment.</summary>
/// <param name="FullHash">0 for no state.</param>
/// <param name="Time">In loops: 1 is the first end, and it keeps growing.</param>
/// <param name="Length">Seconds of one loop.</param>
public readonly record struct AnimatorState(int FullHash, float Time, float Length)
{
    public bool Is(string name) => FullHash == Animator.Hash(name);
}
