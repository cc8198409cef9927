namespace Engine;

/// <summary>A model file: a tree of named nodes with meshes, and the clips that move them.</summary>
public sealed class Model
{
    internal Model(string name, ModelNode root, IReadOnlyList<ModelClip> clips) => (Name, Root, Clips) = (name, root, clips);

    public string Name { get; }

    /// <summary>Stands for the file itself. The top nodes in the file are its children.</summary>
    public ModelNode Root { get; }
    public IReadOnlyList<ModelClip> Clips { get; }

    /// <summary>Reads a ".glb" file and turns it into the engine's left-handed system.</summary>
    public static Model Read(string path) => GltfReader.Read(path);

    /// <summary>The first node of this name, parents before children.</summary>
    public ModelNode? Find(string node) => Root.Find(node);

    public ModelClip? Clip(string name)
    {
        foreach (var clip in Clips)
        {
            if (clip.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) return clip;
        }
        return null;
    }
}
