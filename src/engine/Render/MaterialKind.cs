namespace Engine;

/// <summary>How a material's surface is drawn.</summary>
public enum MaterialKind
{
    /// <summary>Lit by lightmaps, lamps and the flashlight.</summary>
    Lit,

    /// <summary>Its own colour, whatever the light.</summary>
    Plain,

    /// <summary>Shines by itself, with a halo.</summary>
    Glow,

    /// <summary>Transparent, with reflections.</summary>
    Glass,

    /// <summary>The enlarged back faces of the mesh, as a rim around it.</summary>
    Outline,

    /// <summary>For graphics of the interface.</summary>
    Ui,

    /// <summary>Shows its picture as if it lay endlessly far around the house. For the view out of a window.</summary>
    Sky,
}
