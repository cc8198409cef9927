using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// The runtime compiles a method when it is first called. What the player does for the first time may need hundreds of methods at
/// once, which halts the game.
/// </summary>
public static class Compiler
{
    private const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>Compiles all methods of the assemblies on another thread, except generic ones, whose types only their callers know.</summary>
    public static Task CompileAhead(params Assembly[] assemblies) => Task.Run(() =>
    {
        foreach (var type in assemblies.SelectMany(static assembly => assembly.GetTypes()).Where(static type => !type.ContainsGenericParameters))
        {
            foreach (var method in type.GetConstructors(Own).Concat<MethodBase>(type.GetMethods(Own)).Where(HasCode))
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
    });

    /// <summary>Delegates have methods of the runtime's own, and those of native libraries would be looked for on the disk.</summary>
    private static bool HasCode(MethodBase method) => !method.IsAbstract && !method.ContainsGenericParameters
        && (method.MethodImplementationFlags & MethodImplAttributes.Runtime) == 0 && (method.Attributes & MethodAttributes.PinvokeImpl) == 0;
}
