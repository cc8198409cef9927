using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Makes objects of plain classes for content files, even if their constructors need arguments.</summary>
internal static class Records
{
    public static object New(Type type)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        return type.IsValueType || type.GetConstructor(any, Type.EmptyTypes) != null
            ? Activator.CreateInstance(type, nonPublic: true)!
            : RuntimeHelpers.GetUninitializedObject(type);
    }
}
