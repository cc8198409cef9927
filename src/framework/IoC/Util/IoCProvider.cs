using System.Reflection;

namespace IoC.Util;

/// <summary>
/// Resolves a service anew at each call, from the scope that is innermost at that moment.
/// This lets a service that lives for the whole run use one that belongs to the current screen.
/// </summary>
public interface IoCProvider<out T>
{
    /// <summary>Null when no entered scope registers the type.</summary>
    T Get();

    T Require();
}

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

/// <summary>Makes providers for types known only at run time.</summary>
internal static class IoCProviders
{
    public static bool IsProvider(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(IoCProvider<>);

    public static object Create(Type providerType, string key, IServiceLocator locator)
    {
        var service = providerType.GetGenericArguments()[0];
        return Activator.CreateInstance(typeof(IoCProviderImpl<>).MakeGenericType(service), BindingFlags.Default, null,
            [service, key, locator], null)!;
    }
}
