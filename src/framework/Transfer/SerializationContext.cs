using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vantor.Qor.Client.Io;

/// <summary>Which classes travel, under which alias. Filled once at the start, then only read.</summary>
public static class SerializationContext
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger("SerializationContext");
    private static readonly Dictionary<string, Type> TYPE_BY_ALIAS = [];
    private static readonly Dictionary<Type, string> ALIAS_BY_TYPE = [];
    private static readonly Dictionary<Type, ObjectDescriptor> DESCRIPTORS = [];
    private static readonly Dictionary<Type, IExternalSerializer> EXTERNALS = [];
    private static readonly Lock LOCK = new();

    public static EnumConventionType EnumConventionType { get; set; } = EnumConventionType.UPPER_UNDERSCORE;

    /// <summary>Registers every marked class of the calling module.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void ScanAliases()
    {
        foreach (var type in Assembly.GetCallingAssembly().GetTypes())
        {
            if (type.GetCustomAttribute<TransferClass>(inherit: false) is { } marker) AddAlias(marker.Alias, type);
        }
    }

    public static void AddAlias(string alias, Type type)
    {
        TYPE_BY_ALIAS[alias] = type;
        ALIAS_BY_TYPE[type] = alias;
    }

    public static bool HasAlias(string alias) => TYPE_BY_ALIAS.ContainsKey(alias);

    public static string GetAliasByType(Type type) =>
        ALIAS_BY_TYPE.TryGetValue(type, out var alias) ? alias : throw new ArgumentException($"alias not found, type: {type.FullName}");

    public static Type? GetTypeByAlias(string alias)
    {
        if (TYPE_BY_ALIAS.TryGetValue(alias, out var type)) return type;
        _logger.Warn($"Alias '{alias}' not found");
        return null;
    }

    public static void AddExternal<T>(string alias, IExternalSerializer serializer)
    {
        if (!EXTERNALS.TryAdd(typeof(T), serializer)) throw new ArgumentException($"external already registered: {typeof(T).Name}");
        AddAlias(alias, typeof(T));
    }

    /// <summary>The serializer of the class or of its nearest base class that has one.</summary>
    public static IExternalSerializer? ResolveExternal(Type type)
    {
        for (var at = type; at != null; at = at.BaseType)
        {
            if (EXTERNALS.TryGetValue(at, out var serializer)) return serializer;
        }
        return null;
    }

    public static ObjectDescriptor GetDescriptor(Type type)
    {
        lock (LOCK)
        {
            if (!DESCRIPTORS.TryGetValue(type, out var descriptor)) DESCRIPTORS[type] = descriptor = new ObjectDescriptor(type);
            return descriptor;
        }
    }

    /// <summary>The classes known so far that travel by their members.</summary>
    internal static Type[] GetDescribedTypes() => [.. ALIAS_BY_TYPE.Keys.Where(type => !EXTERNALS.ContainsKey(type))];

    public static void Clear()
    {
        TYPE_BY_ALIAS.Clear();
        ALIAS_BY_TYPE.Clear();
        EXTERNALS.Clear();
        lock (LOCK) DESCRIPTORS.Clear();
    }
}
