namespace Engine;

public enum ImageKind
{
    /// <summary>The sprite fills the rectangle.</summary>
    Simple,

    /// <summary>The sprite's borders keep their size, its middle is stretched.</summary>
    Sliced,

    /// <summary>Only a part of the sprite is drawn, for example for a progress bar.</summary>
    Filled,
}

/// <summary>The side from which a filled image grows.</summary>
public enum FillWay { Left, Right, Bottom, Top, Clockwise, CounterClockwise }
