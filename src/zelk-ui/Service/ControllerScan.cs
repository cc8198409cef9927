/*
 * Builds the table from controller class to PrefabBinding by searching the assemblies loaded so
 * far, the kit's own and those that reference it, for types with UIControllerAttribute, and
 * extracts each binding before storing it.
 */
using System.Reflection;

namespace ZelkUI.Core.Service;

/// <summary>Finds the controllers in this assembly and in all that use it.</summary>
internal static class ControllerScan
{
    public static Dictionary<Type, PrefabBinding> Run()
    {
        var found = new Dictionary<Type, PrefabBinding>();
        foreach (var type in AppDomain.CurrentDomain.GetAssemblies().Where(UsesKit).SelectMany(assembly => assembly.GetTypes()))
        {
            if (!type.IsDefined(typeof(UIControllerAttribute), inherit: true)) continue;
            var binding = new PrefabBinding(type);
            binding.Extract();
            found[type] = binding;
        }
        return found;
    }

    /// <summary>
    /// An assembly doesn't list itself among its references, so the kit is compared directly.
    /// </summary>
    private static bool UsesKit(Assembly assembly)
    {
        var kit = typeof(ControllerScan).Assembly;
        return assembly == kit || assembly.GetReferencedAssemblies().Any(reference => reference.Name == kit.GetName().Name);
    }
}
