namespace Engine;

/// <summary>What happens to text that is larger than its rectangle.</summary>
public enum Overflow
{
    /// <summary>It runs out of it.</summary>
    None,

    /// <summary>It is cut, and ends with three dots.</summary>
    Ellipsis,

    /// <summary>It is cut.</summary>
    Truncate,
}
