/*
 * Collects names with their record classes, requests them all together, and turns the returned
 * texts into records in the shared registry. Names must be added before Load, and each collection
 * must already exist in the registry under the same name. Fill runs on the answer: it decrypts if
 * needed, replaces the single records, then refills the collections one by one.
 */
namespace Noxel.Descriptor.Loader;

/// <summary>Gets all game data from the game server in one call.</summary>
public sealed class HttpDescriptorLoader : IDescriptorLoader
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<HttpDescriptorLoader>();

    private readonly OrderedDictionary<string, Type> _collections = [];
    private readonly OrderedDictionary<string, Type> _descriptors = [];
    [Inject] private DescriptorEndpoint _endpoint = null!;
    [Inject] private CryptService _cryptService = null!;

    public IDescriptorLoader AddCollection(string name, Type record)
    {
        _collections.Add(name, record);
        return this;
    }

    public IDescriptorLoader AddDescriptor(string name, Type record)
    {
        _descriptors.Add(name, record);
        return this;
    }

    public IPromise Load() =>
        _endpoint.LoadDescriptors(Config.PlatformType, ArchitectureType.UNIVERSAL, Config.Version, _collections.Keys, _descriptors.Keys)
            .Then(Fill);

    /// <summary>Reads each text. The first failure ends the loading; what was filled before stays.</summary>
    private static void Each(Dictionary<string, string> texts, string fault, Action<string, string> read)
    {
        // Loops over a copy, because Decrypt writes each result back into the same dictionary
        // during the loop.
        foreach (var (name, text) in texts.ToArray())
        {
            try
            {
                read(name, text);
            }
            catch (Exception error)
            {
                _logger.Error(fault + name, error);
                throw new DescriptorException(fault + name, error);
            }
        }
    }

    private void Fill(DescriptorsResponse response)
    {
        // Both dictionaries must be present, though they may be empty. This check and the
        // decryption come before the registry is touched, so a failure in either leaves the
        // earlier data in place.
        if (response is not { CollectionsData: { } collections, DescriptorsData: { } singles })
            throw new InvalidOperationException("The server sent no game data");
        if (response.Encrypted)
        {
            Decrypt(collections);
            Decrypt(singles);
        }
        var registry = DescriptorRegistry.Instance;
        // Without this a second load would fail, since the registry refuses a record of a class it
        // already holds.
        registry.ClearSingleDescriptors();
        // A name that was never added fails the lookup of its class, and Each reports that as a
        // DescriptorException.
        Each(singles, "single descriptors fault type=", (name, text) =>
            registry.AddSingleDescriptor(DescriptorReader.ReadSingle(text, _descriptors[name])));
        Each(collections, "descriptors collection fault type=", (name, text) =>
        {
            // Parsed before the old contents are cleared, so a broken text leaves this collection
            // as it was.
            var records = DescriptorReader.ReadCollection(text, _collections[name]);
            var collection = registry.GetCollection(name)!;
            collection.Clear();
            collection.PutAll(records);
        });
    }

    private void Decrypt(Dictionary<string, string> texts) =>
        Each(texts, "decrypt string fault key=", (name, text) => texts[name] = _cryptService.Decrypt(Config.SignKey, text));
}
