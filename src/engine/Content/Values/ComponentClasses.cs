using System.Reflection;

namespace Engine;

/// <summary>The component classes of all loaded code, by the names that content files use.</summary>
internal static class ComponentClasses
{
    private static readonly HashSet<Assembly> _seen = [];
    private static readonly Dictionary<string, List<Type>> _byName = [];

    /// <summary>All classes of this name. With a namespace in front, the name means just one class.</summary>
    public static IReadOnlyList<Type> Named(string name)
    {
        lock (_seen)
        {
            // An assembly that was loaded later, such as a test's, may have the class.
            if (!_byName.ContainsKey(name)) ReadNew();
            return _byName.GetValueOrDefault(name) ?? [];
        }
    }

    private static void ReadNew()
    {
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies()) Read(assembly);
    }

    private static void Read(Assembly assembly)
    {
        if (assembly.IsDynamic || !_seen.Add(assembly)) return;
        var engine = typeof(SceneComponent).Assembly;
        var references = assembly.GetReferencedAssemblies();
        if (assembly != engine && references.All(name => name.Name != engine.GetName().Name)) return;
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsAbstract || type.ContainsGenericParameters || !type.IsSubclassOf(typeof(SceneComponent))) continue;
            Add(type.Name, type);
            Add(type.FullName!.Replace('+', '.'), type);
        }
        // The runtime loads an assembly only when its code first runs, but templates may name its classes earlier.
        foreach (var name in references)
        {
            if (name.Name!.StartsWith("System", StringComparison.Ordinal) || name.Name.StartsWith("Microsoft", StringComparison.Ordinal)) continue;
            Read(Assembly.Load(name));
        }
    }

    private static void Add(string name, Type type)
    {
        if (!_byName.TryGetValue(name, out var types)) _byName[name] = types = [];
        if (!types.Contains(type)) types.Add(type);
    }
}
