namespace Engine;

/// <summary>What happens to text that is larger than its rectangle.</summary>
public enum Overflow
{
    /// <summary>The text is drawn beyond the rectangle.</summary>
    None,

    /// <summary>The text is cut off and ends with three dots.</summary>
    Ellipsis,

    /// <summary>The text is cut off.</summary>
    Truncate,
}
