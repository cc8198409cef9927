/*
 * Gives the injectors one way to read the type of a field or property and to write it. Other kinds
 * of member throw an IoCException at the first use, not in the constructor.
 */
using System.Reflection;

namespace IoC.Meta;

/// <summary>A field or property that can be filled.</summary>
public sealed class InjectMember(MemberInfo member)
{
    /// <summary>
    /// The swap happens once here, so later writes use the property that has the setter. A property
    /// with no setter at all stays unwritable, and SetValue throws for it.
    /// </summary>
    private readonly MemberInfo _member = member is PropertyInfo { CanWrite: false } property ? Writable(property) : member;

    public Type GetValueType() => _member switch
    {
        FieldInfo field => field.FieldType,
        PropertyInfo property => property.PropertyType,
        _ => throw Illegal(),
    };

    public void SetValue(object obj, object? value)
    {
        switch (_member)
        {
            case FieldInfo field: field.SetValue(obj, value); break;
            // An exception thrown by the setter reaches the caller unwrapped.
            case PropertyInfo property: property.SetValue(obj, value, BindingFlags.DoNotWrapExceptions, null, null, null); break;
            default: throw Illegal();
        }
    }

    /// <summary>A private setter of a base class is only seen from that class.</summary>
    private static PropertyInfo Writable(PropertyInfo property) => property.DeclaringType!.GetProperty(property.Name,
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly) ?? property;

    private static IoCException Illegal() => new("Illegal state of _type field");
}
