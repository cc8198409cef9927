namespace Noxel.Descriptor.Loader;

/// <summary>Fills the registry with the game data that were asked for by name.</summary>
public interface IDescriptorLoader
{
    IDescriptorLoader AddCollection(string name, Type record);
    IDescriptorLoader AddDescriptor(string name, Type record);
    IPromise Load();
}
