namespace Noxel.Descriptor.IoC;

/// <summary>
/// Lets services get game data by injection. Collections exist from the start and fill later; a single record is none
/// until the data have been loaded, so whoever is made earlier asks for it through a provider.
/// </summary>
public sealed class DescriptorModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        var registry = DescriptorRegistry.Instance;
        // What another run has left.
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
