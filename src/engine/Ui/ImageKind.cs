namespace Engine;

public enum ImageKind
{
    /// <summary>The sprite fills the rectangle.</summary>
    Simple,

    /// <summary>The sprite's borders keep their size, its middle is stretched.</summary>
    Sliced,

    /// <summary>Only a part is drawn, such as a bar.</summary>
    Filled,
}

/// <summary>From where a filled image grows.</summary>
public enum FillWay { Left, Right, Bottom, Top, Clockwise, CounterClockwise }
