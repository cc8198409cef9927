namespace IoC.Injector;

public interface IMemberInjector
{
    void Inject(object obj, IServiceLocator locator);
}

/// <summary>Fills a member with the service of its type.</summary>
public sealed class DependencyInjector(InjectAttribute attribute, InjectMember member) : IMemberInjector
{
    private readonly Type _type = member.GetValueType();
    private readonly string _key = attribute.Key ?? "";

    public void Inject(object obj, IServiceLocator locator) => member.SetValue(obj, locator.Resolve(_type, _key));
}

/// <summary>Fills a member with a provider, which resolves the service when it is asked.</summary>
public sealed class ProviderInjector(InjectAttribute attribute, InjectMember member) : IMemberInjector
{
    private readonly Type _type = member.GetValueType();
    private readonly string _key = attribute.Key ?? "";

    public void Inject(object obj, IServiceLocator locator) =>
        member.SetValue(obj, IoCProviders.Create(_type, _key, locator));
}

/// <summary>Fills a member of a scene component with another component near it.</summary>
public sealed class ComponentInjector(InjectComponentAttribute attribute, InjectMember member) : IMemberInjector
{
    private readonly Type _type = member.GetValueType();

    public void Inject(object obj, IServiceLocator locator)
    {
        if (obj is not SceneComponent behaviour) throw new IoCException("Cannot inject Component to non SceneBehaviour");
        var found = attribute.Lookup switch
        {
            LookupContext.CHILDREN => behaviour.Object.InChildren(_type),
            LookupContext.PARENTS => behaviour.Object.InParents(_type),
            _ => behaviour.Object.Get(_type),
        };
        if (found == null && !attribute.Optional)
            throw new IoCException($"Component not injected, type={_type.FullName} for {behaviour.Object.Name}: {obj.GetType().FullName}");
        member.SetValue(obj, found);
    }
}
