/*
 * Describes what to build, under which type and key to find it, and whether to keep one instance.
 * The two Create overloads choose the CreatorType, from which ScopeResolver picks the binding
 * class. Nothing is built here, and apart from the private init of the factory an object never
 * changes, so entries can be shared by successive scopes.
 */
namespace IoC.Meta;

/// <summary>One registration.</summary>
public sealed class TypeInfo
{
    public enum BindingCreatorType
    {
        TYPE = 0,
        BEHAVIOUR = 1,
        DELEGATE = 2,
    }

    private TypeInfo(BindingCreatorType creatorType, Type? interfaceType, Type instanceType, string? key, bool single)
    {
        CreatorType = creatorType;
        InterfaceType = interfaceType;
        InstanceType = instanceType;
        Key = key;
        Single = single;
    }

    public BindingCreatorType CreatorType { get; }
    public Type? InterfaceType { get; }
    public Type InstanceType { get; }
    public string? Key { get; }
    public bool Single { get; }
    /// <summary>
    /// Set for DELEGATE only. A null factory is accepted here and throws when ScopeResolver creates
    /// the binding.
    /// </summary>
    public IoCFactoryBinding.IoCProviderDelegate? IoCProviderDelegate { get; private init; }

    /// <summary>The type and key under which the registration is found.</summary>
    public Type LookupType => InterfaceType ?? InstanceType;
    /// <summary>
    /// Dictionary keys can't be null, so registrations without a key share one fixed slot for each
    /// type.
    /// </summary>
    public string LookupKey => Key ?? "";

    public static TypeInfo Create(Type? interfaceType, Type type, string? key, bool single) =>
        new(IsBehaviour(type) ? BindingCreatorType.BEHAVIOUR : BindingCreatorType.TYPE, interfaceType, type, key, single);

    /// <summary>
    /// The class that a factory returns is unknown here, so the interface also serves as instance
    /// type.
    /// </summary>
    public static TypeInfo Create(Type interfaceType, IoCFactoryBinding.IoCProviderDelegate? factory, string? key, bool single) =>
        new(BindingCreatorType.DELEGATE, interfaceType, interfaceType, key, single) { IoCProviderDelegate = factory };

    /// <summary>
    /// SceneComponent itself does not count, just classes derived from it.
    /// </summary>
    public static bool IsBehaviour(Type type) => type.IsSubclassOf(typeof(SceneComponent));

    public override string ToString() =>
        $"RegisterTypeInfo{{CreatorType: {CreatorType}, InterfaceType: {InterfaceType?.FullName}, " +
        $"InstanceType: {InstanceType.FullName}Key: {Key}, Single={Single}}}";
}
