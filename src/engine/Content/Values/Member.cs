/*
 * Wraps a field or property behind one pair of get and set delegates, so that ValuePlan and the
 * readers needn't tell them apart. MemberTable creates the instances; Bind skips the boxing
 * delegates for properties by making typed ones for a single object.
 */
using System.Reflection;

namespace Engine;

/// <summary>A property or field that content files can set, private or not.</summary>
internal sealed class Member
{
    private readonly MemberInfo _info;
    private readonly Action<object, object?>? _set;
    private readonly Func<object, object?> _get;

    private Member(MemberInfo info, Type type, Func<object, object?> get, Action<object, object?>? set) =>
        (_info, Type, _get, _set) = (info, type, get, set);

    public string Name => _info.Name;
    public Type Type { get; }
    public bool CanSet => _set != null;

    public static Member Of(FieldInfo field) => new(field, field.FieldType, field.GetValue, field.SetValue);

    /// <summary>
    /// Needs a property with a getter, which MemberTable checks beforehand. Without a setter _set
    /// stays null, and CanSet is false.
    /// </summary>
    public static Member Of(PropertyInfo property)
    {
        var getter = MethodInvoker.Create(property.GetMethod!);
        var setter = property.SetMethod is { } method ? MethodInvoker.Create(method) : null;
        return new Member(property, property.PropertyType, getter.Invoke, setter == null ? null : (o, value) => setter.Invoke(o, value));
    }

    public object? Get(object o) => _get(o);

    /// <summary>
    /// Call this only if CanSet is true, since there is no delegate to invoke otherwise.
    /// </summary>
    public void Set(object o, object? value) => _set!(o, value);

    /// <summary>Typed access to the member of one object, for values that change in every frame.</summary>
    public Slot<T> Bind<T>(object o) => _info is PropertyInfo property
        ? new Slot<T>(property.GetMethod!.CreateDelegate<Func<T>>(o), property.SetMethod!.CreateDelegate<Action<T>>(o))
        : new Slot<T>(() => (T)_get(o)!, value => _set!(o, value));
}
