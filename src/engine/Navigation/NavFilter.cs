namespace Engine;

/// <summary>What a path may use: the mesh of one kind of agent, and areas as bits.</summary>
public struct NavFilter()
{
    /// <summary>Null for the widest kind of agent, or the first other one if the widest one's mesh has none of the areas.</summary>
    public string? Agent;

    /// <summary>-1 is all of them.</summary>
    public int Areas = -1;
}
