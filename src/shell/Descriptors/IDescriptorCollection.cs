namespace Noxel.Descriptor;

/// <summary>A collection of game data, for code that doesn't know the class of its records.</summary>
public interface IDescriptorCollection
{
    void PutAll(IReadOnlyDictionary<string, object> records);
    void Clear();
}
