namespace Engine;

/// <summary>A node of a model file. Its pose is relative to the parent.</summary>
public sealed class ModelNode
{
    internal List<ModelNode> ChildList { get; } = [];

    public required string Name { get; init; }
    public Vector3 Position { get; init; }
    public Quaternion Rotation { get; init; } = Quaternion.Identity;
    public Vector3 Scale { get; init; } = Vector3.One;
    public IReadOnlyList<ModelNode> Children => ChildList;

    public Mesh? Mesh { get; internal set; }

    /// <summary>Material names of the mesh's parts.</summary>
    public IReadOnlyList<string> Materials { get; internal set; } = [];
    public ModelSkin? Skin { get; internal set; }
    public ModelLamp? Lamp { get; internal set; }

    /// <summary>Notes that the scripts which made the model have left on the node.</summary>
    public IReadOnlyDictionary<string, string> Extras { get; init; } = new Dictionary<string, string>();

    /// <summary>This node or the first below it with the name, parents before children.</summary>
    public ModelNode? Find(string name)
    {
        if (Name == name) return this;
        foreach (var child in ChildList)
        {
            if (child.Find(name) is { } found) return found;
        }
        return null;
    }
}
