namespace Engine;

/// <summary>What a path may use: the mesh of one kind of agent, and areas as bits.</summary>
public struct NavFilter()
{
    /// <summary>Without a name, the first agent whose mesh has one of the areas.</summary>
    public string? Agent;

    /// <summary>-1 is all of them.</summary>
    public int Areas = -1;
}
