namespace IoC.Injector;

/// <summary>Fills a member with a provider, which resolves the service when it is asked.</summary>
public sealed class ProviderInjector(InjectAttribute attribute, InjectMember member) : IMemberInjector
{
    private readonly Type _type = member.GetValueType();
    private readonly string _key = attribute.Key ?? "";

    public void Inject(object obj, IServiceLocator locator) =>
        member.SetValue(obj, IoCProviders.Create(_type, _key, locator));
}
