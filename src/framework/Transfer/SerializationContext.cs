/*
 * Holds the registry that readers and writers look up: aliases to classes and back, external
 * serializers, and descriptors. Aliases and serializers must be registered before messages are
 * read or written on other threads, as their dictionaries have no lock. Descriptors are built when
 * first asked for, which may happen on several threads, so _lock guards them.
 */
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vantor.Qor.Client.Io;

/// <summary>The classes that can be written in the transfer format, and their aliases. Filled once at the start, then only read.</summary>
public static class SerializationContext
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger("SerializationContext");
    private static readonly Dictionary<string, Type> _typeByAlias = [];
    private static readonly Dictionary<Type, string> _aliasByType = [];
    private static readonly Dictionary<Type, ObjectDescriptor> _descriptors = [];
    private static readonly Dictionary<Type, IExternalSerializer> _externals = [];
    private static readonly Lock _lock = new();

    public static EnumConventionType EnumConventionType { get; set; } = EnumConventionType.UPPER_UNDERSCORE;

    /// <summary>Registers every marked class of the calling module.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void ScanAliases()
    {
        // If this method were inlined into its caller, GetCallingAssembly could name another
        // module. The module with the marked classes has to call it directly.
        foreach (var type in Assembly.GetCallingAssembly().GetTypes())
        {
            if (type.GetCustomAttribute<TransferClass>(inherit: false) is { } marker) AddAlias(marker.Alias, type);
        }
    }

    public static void AddAlias(string alias, Type type)
    {
        // The last registration wins. A class added as "a" and then as "b" is written as "b", but
        // both aliases can still be read.
        _typeByAlias[alias] = type;
        _aliasByType[type] = alias;
    }

    public static bool HasAlias(string alias) => _typeByAlias.ContainsKey(alias);

    public static string GetAliasByType(Type type) =>
        _aliasByType.TryGetValue(type, out var alias) ? alias : throw new ArgumentException($"alias not found, type: {type.FullName}");

    public static Type? GetTypeByAlias(string alias)
    {
        // An unknown alias is no error here: the null tells MessageInput to skip the object.
        if (_typeByAlias.TryGetValue(alias, out var type)) return type;
        _logger.Warn($"Alias '{alias}' not found");
        return null;
    }

    public static void AddExternal<T>(string alias, IExternalSerializer serializer)
    {
        // This comes first, so that a refused second serializer leaves the aliases as they were.
        if (!_externals.TryAdd(typeof(T), serializer)) throw new ArgumentException($"external already registered: {typeof(T).Name}");
        AddAlias(alias, typeof(T));
    }

    /// <summary>The serializer of the class or of its nearest base class that has one.</summary>
    public static IExternalSerializer? ResolveExternal(Type type)
    {
        for (var at = type; at != null; at = at.BaseType)
        {
            if (_externals.TryGetValue(at, out var serializer)) return serializer;
        }
        return null;
    }

    public static ObjectDescriptor GetDescriptor(Type type)
    {
        lock (_lock)
        {
            // The entry is stored after the constructor has succeeded, so a failure leaves nothing
            // behind and the next call tries again.
            if (!_descriptors.TryGetValue(type, out var descriptor)) _descriptors[type] = descriptor = new ObjectDescriptor(type);
            return descriptor;
        }
    }

    /// <summary>The classes registered so far that are written member by member.</summary>
    internal static Type[] GetDescribedTypes() => [.. _aliasByType.Keys.Where(type => !_externals.ContainsKey(type))];

    /// <summary>
    /// The chosen EnumConventionType is not reset.
    /// </summary>
    public static void Clear()
    {
        _typeByAlias.Clear();
        _aliasByType.Clear();
        _externals.Clear();
        lock (_lock) _descriptors.Clear();
    }
}
