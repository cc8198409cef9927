using System.Reflection;
using IoC.Exception;

namespace IoC.Meta;

/// <summary>A field or property that can be filled.</summary>
public sealed class InjectMember(MemberInfo member)
{
    public Type GetValueType() => member switch
    {
        FieldInfo field => field.FieldType,
        PropertyInfo property => property.PropertyType,
        _ => throw Illegal(),
    };

    public void SetValue(object obj, object? value)
    {
        switch (member)
        {
            case FieldInfo field: field.SetValue(obj, value); break;
            case PropertyInfo property: property.SetValue(obj, value, BindingFlags.DoNotWrapExceptions, null, null, null); break;
            default: throw Illegal();
        }
    }

    private static IoCException Illegal() => new("Illegal state of _type field");
}
