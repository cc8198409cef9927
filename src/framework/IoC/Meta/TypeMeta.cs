/*
 * Inspect reads a class by reflection once and turns each marked member into an injector that
 * IoCContainer later runs for every object of that class. It looks for the marked constructor
 * first, then collects fields and properties in two passes through AddMembers. Services and
 * providers go to Injections, scene components to Components, and the container fills the two
 * lists by separate calls.
 */
using System.Reflection;

namespace IoC.Meta;

/// <summary>Which members of a class the container fills. The container keeps this, because reading it from the class is slow.</summary>
public sealed class TypeMeta
{
    private const BindingFlags Visible = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    private const BindingFlags Hidden = BindingFlags.Instance | BindingFlags.NonPublic;

    private readonly Type _type;

    private TypeMeta(Type type)
    {
        _type = type;
        // On other classes the list stays null, and Add then ignores InjectComponent marks.
        if (type.IsSubclassOf(typeof(SceneComponent))) Components = [];
    }

    public ConstructorInfo? Constructor { get; private set; }

    /// <summary>In the order of filling: fields before properties, those of the class itself before those of its bases.</summary>
    public List<IMemberInjector> Injections { get; } = [];

    /// <summary>Null for classes that aren't scene components.</summary>
    public List<ComponentInjector>? Components { get; }

    public static TypeMeta Inspect(Type type)
    {
        var meta = new TypeMeta(type) { Constructor = FindConstructor(type) };
        meta.AddMembers((level, flags) => level.GetFields(flags));
        meta.AddMembers((level, flags) => level.GetProperties(flags));
        return meta;
    }

    private static ConstructorInfo? FindConstructor(Type type)
    {
        for (var level = type; level != null; level = level.BaseType)
        {
            // GetConstructors returns public constructors only, so a mark on a private one has no
            // effect. With no mark in the whole chain the result is null, and the container falls
            // back to the parameterless constructor.
            var marked = level.GetConstructors().Where(c => c.IsDefined(typeof(InjectAttribute))).ToArray();
            if (marked.Length > 1) throw new IoCException($"type={level.FullName} has multiple Inject constructors");
            if (marked.Length == 1) return marked[0];
        }
        return null;
    }

    private void AddMembers(Func<Type, BindingFlags, IEnumerable<MemberInfo>> read)
    {
        foreach (var member in read(_type, Visible)) Add(member);
        // Reflection on a derived class does not return the private members of its bases, so each
        // base is read by itself. Public ones are left out here because the first read already
        // returned the inherited ones.
        for (var level = _type.BaseType; level != null; level = level.BaseType)
            foreach (var member in read(level, Hidden))
                Add(member);
    }

    private void Add(MemberInfo member)
    {
        if (member.GetCustomAttribute<InjectAttribute>() is { } inject)
        {
            var injected = new InjectMember(member);
            // The declared type decides: a member of type IoCProvider<T> gets a provider for T,
            // any other the service itself, resolved at the moment of filling.
            Injections.Add(IoCProviders.IsProvider(injected.GetValueType())
                ? new ProviderInjector(inject, injected)
                : new DependencyInjector(inject, injected));
        }
        if (Components != null && member.GetCustomAttribute<InjectComponentAttribute>() is { } component)
            Components.Add(new ComponentInjector(component, new InjectMember(member)));
    }
}
