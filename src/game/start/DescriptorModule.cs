namespace Noxel.Descriptor.IoC;

/// <summary>
/// Lets services get game data by injection. Collections exist from the start and are filled later. A single record is null
/// until the data have been loaded, so services that are created earlier ask for it through a provider.
/// </summary>
public sealed class DescriptorModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        var registry = DescriptorRegistry.Instance;
        // The game can start again without ending the program, and then has old data here.
        registry.Clear();
        container.RegisterSingleton<IDescriptorLoader, HttpDescriptorLoader>();
        container.RegisterSingleton<DescriptorEndpoint>();
        container.RegisterSingleton<DescriptorRegistry>(() => registry);
        foreach (var record in Descriptors.Singles.Values)
            container.RegisterSingleton(record, () => registry.GetSingleDescriptor(record));
        foreach (var (name, record) in Descriptors.Collections)
        {
            registry.CreateCollection(name, record);
            container.RegisterSingleton(typeof(DescriptorCollection<>).MakeGenericType(record), () => registry.GetCollection(name));
        }
    }
}
