namespace IoC.Injector;

/// <summary>Fills a member with the service of its type.</summary>
public sealed class DependencyInjector(InjectAttribute attribute, InjectMember member) : IMemberInjector
{
    private readonly Type _type = member.GetValueType();
    private readonly string _key = attribute.Key ?? "";

    public void Inject(object obj, IServiceLocator locator) => member.SetValue(obj, locator.Resolve(_type, _key));
}
