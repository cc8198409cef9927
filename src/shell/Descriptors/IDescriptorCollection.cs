namespace Noxel.Descriptor;

/// <summary>A collection whose record class only its readers know.</summary>
public interface IDescriptorCollection
{
    void PutAll(IReadOnlyDictionary<string, object> records);
    void Clear();
}
