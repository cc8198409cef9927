/*
 * Recognises members and parameters that ask for a provider and builds the matching
 * IoCProviderImpl.
 */
using System.Reflection;

namespace IoC.Util;

/// <summary>Makes providers for types known only at run time.</summary>
internal static class IoCProviders
{
    public static bool IsProvider(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(IoCProvider<>);

    public static object Create(Type providerType, string key, IServiceLocator locator)
    {
        var service = providerType.GetGenericArguments()[0];
        // The arguments are matched to the constructor at run time, so a change to the parameters
        // of IoCProviderImpl fails here, not when compiling.
        return Activator.CreateInstance(typeof(IoCProviderImpl<>).MakeGenericType(service), BindingFlags.Default, null,
            [service, key, locator], null)!;
    }
}
