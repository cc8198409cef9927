namespace Engine;

/// <summary>What an animator plays at a moment.</summary>
/// <param name="FullHash">0 for no state.</param>
/// <param name="Time">How many times the clip has been played, with fractions: 1 is its first end.</param>
/// <param name="Length">Length of the clip in seconds.</param>
public readonly record struct AnimatorState(int FullHash, float Time, float Length)
{
    public bool Is(string name) => FullHash == Animator.Hash(name);
}
