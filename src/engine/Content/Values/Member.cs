using System.Reflection;

namespace Engine;

/// <summary>A property or field that content files can set, private or not.</summary>
internal sealed class Member
{
    private readonly Action<object, object?>? _set;
    private readonly Func<object, object?> _get;

    private Member(string name, Type type, Func<object, object?> get, Action<object, object?>? set) =>
        (Name, Type, _get, _set) = (name, type, get, set);

    public string Name { get; }
    public Type Type { get; }
    public bool CanSet => _set != null;

    public static Member Of(FieldInfo field) => new(field.Name, field.FieldType, field.GetValue, field.SetValue);

    public static Member Of(PropertyInfo property)
    {
        var getter = MethodInvoker.Create(property.GetMethod!);
        var setter = property.SetMethod is { } method ? MethodInvoker.Create(method) : null;
        return new Member(property.Name, property.PropertyType, getter.Invoke, setter == null ? null : (o, value) => setter.Invoke(o, value));
    }

    public object? Get(object o) => _get(o);

    public void Set(object o, object? value) => _set!(o, value);
}
