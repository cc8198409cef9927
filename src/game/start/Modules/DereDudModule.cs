namespace Noxel.Core.IoC;

/// <summary>Registers the services for texts, resources and views.</summary>
public sealed class DereDudModule : IIoCModule
{
    private const long Mebibyte = 1024 * 1024;

    /// <summary>How many bytes of unused resource packs are kept. Each row is for devices with less than so many megabytes of memory.</summary>
    private static readonly (long DeviceMemory, long CacheSize)[] _cacheMemory =
    [
        (1100, 100 * Mebibyte),
        (1600, 150 * Mebibyte),
        (long.MaxValue, 200 * Mebibyte),
    ];

    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<TranslationRepository>();
        container.RegisterSingleton<L10nService>();
        container.RegisterSingleton<IResourceDataSource, ResourceDataSource>();
        container.RegisterSingleton<ISoundDataSource, SoundDataSource>();
        container.RegisterSingleton<UIService>();
        container.RegisterSingleton<IResourcePackService>(CreateCachedResourcePackService);
    }

    public static long GetCacheSize(long deviceMemoryMb) => _cacheMemory.First(row => deviceMemoryMb < row.DeviceMemory).CacheSize;

    private static CachedResourcePackService CreateCachedResourcePackService()
    {
        var service = AppContext.Container!.Object.Add<CachedResourcePackService>();
        service.Init(GetCacheSize(DeviceFacts.MemoryMb));
        return service;
    }
}
