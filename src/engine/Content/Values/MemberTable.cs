using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The members of a class that content files can set. Names are found whatever their letter case, and without a leading "_".</summary>
internal sealed class MemberTable
{
    private static readonly ConcurrentDictionary<Type, MemberTable> _tables = new();
    private static readonly Member _enabled = Member.Of(typeof(SceneComponent).GetProperty(nameof(SceneComponent.Enabled))!);

    private readonly Dictionary<string, Member> _members = new(StringComparer.OrdinalIgnoreCase);

    private MemberTable(Type type)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // Of members with the same name, a class's own wins over an inherited one, and a property with a setter over a field.
        for (var t = type; t != null && t != typeof(object); t = t.BaseType)
        {
            var properties = t.GetProperties(own).Where(p => p.GetMethod != null && p.GetIndexParameters().Length == 0).ToArray();
            foreach (var property in properties.Where(p => p.SetMethod != null)) _members.TryAdd(property.Name, Member.Of(property));
            foreach (var field in t.GetFields(own).Where(f => f.Name[0] != '<')) _members.TryAdd(field.Name.TrimStart('_'), Member.Of(field));
            foreach (var property in properties.Where(p => p.SetMethod == null)) _members.TryAdd(property.Name, Member.Of(property));
        }
        // Content files write "trigger" for "IsTrigger".
        foreach (var (name, member) in _members.ToArray())
        {
            if (member.Type == typeof(bool) && name.StartsWith("Is", StringComparison.Ordinal)) _members.TryAdd(name[2..], member);
        }
    }

    public static MemberTable Of(Type type) => _tables.GetOrAdd(type, t => new MemberTable(t));

    /// <summary>A member of a component. "enabled" always means the engine's own, even if the class has another member of that name.</summary>
    public static Member? Component(Type type, string name) =>
        name.Equals(nameof(SceneComponent.Enabled), StringComparison.OrdinalIgnoreCase) ? _enabled : Of(type).Find(name);

    public Member? Find(string name) => _members.GetValueOrDefault(name.TrimStart('_'));
}
