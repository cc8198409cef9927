using System.Reflection;

namespace ZelkUI.Binding;

/// <summary>Lists the members of a class and of its base classes. A member hides those of the same name in the base classes.</summary>
internal static class ClassMembers
{
    private const BindingFlags Visible = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    private const BindingFlags Hidden = BindingFlags.Instance | BindingFlags.NonPublic;

    public static IEnumerable<T> Of<T>(Type type, Func<Type, BindingFlags, T[]> read) where T : MemberInfo
    {
        var found = new OrderedDictionary<string, T>();
        foreach (var member in read(type, Visible)) found.TryAdd(member.Name, member);
        for (var level = type.BaseType; level != null; level = level.BaseType)
            foreach (var member in read(level, Hidden))
                found.TryAdd(member.Name, member);
        return found.Values;
    }
}
