/*
 * Returns the default when its own type is unregistered; a missing dependency of the service, or a
 * missing key, still throws.
 */
namespace IoC.Util;

public sealed class IoCProviderImpl<T>(Type type, string key, IServiceLocator locator) : IoCProvider<T>
{
    public T Get()
    {
        try
        {
            return locator.Resolve(type, key) is { } service ? (T)service : default!;
        }
        catch (TypeNotFoundException error) when (error.Type == type)
        {
            return default!;
        }
    }

    public T Require() => Get() ?? throw new NullReferenceException($"instance is null for type {typeof(T).FullName}");
}
