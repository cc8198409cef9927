/*
 * Binds a name to a field or property and compiles delegates that get and set it on an object
 * passed in later. Output takes the value from the parent and hands it to MessageOutput; input
 * asks MessageInput for a value of the declared type and stores it in the parent. Reflection is
 * thus mostly paid for once, in the constructor.
 */
using System.Linq.Expressions;
using System.Reflection;

namespace Vantor.Qor.Client.Io.Descriptor;

/// <summary>One field or property that is written to, and read from, the transfer format.</summary>
public sealed class FieldDescriptor
{
    private readonly string _name;
    private readonly FieldInfo? _field;
    private readonly PropertyInfo? _property;
    private readonly Type _type;
    private readonly Func<object, object?>? _read;
    private readonly Action<object, object?>? _write;

    public FieldDescriptor(string name, FieldInfo field)
    {
        (_name, _field, _type) = (name, field, field.FieldType);
        _read = CompileRead(field);
        // An expression tree can't assign a readonly field, so those are set through the slower
        // reflection call.
        _write = field.IsInitOnly ? field.SetValue : CompileWrite(field);
    }

    public FieldDescriptor(string name, PropertyInfo property)
    {
        (_name, _property, _type) = (name, property, property.PropertyType);
        if (property.CanRead) _read = CompileRead(property);
        // CanWrite is also true for a private or init setter. Without any setter _write stays
        // null, and WriteValue throws.
        if (property.CanWrite) _write = CompileWrite(property);
    }

    public string Name => _name;
    /// <summary>
    /// For a field both this and IsWriteOnly are false, as the pattern needs a property.
    /// </summary>
    public bool IsReadOnly => _property is { CanWrite: false };
    public bool IsWriteOnly => _property is { CanRead: false };

    private MemberInfo Member => (MemberInfo?)_field ?? _property!;

    public object? ReadValue(object parent) =>
        _read == null ? throw new InvalidOperationException($"{Member} can't be read") : _read(parent);

    public void WriteValue(object parent, object? value)
    {
        if (_write == null) throw new InvalidOperationException($"{Member} can't be written");
        _write(parent, value);
    }

    public void WriteOutput(object parent, MessageOutput output) => output.WriteObjectWithConvert(ReadValue(parent));

    /// <summary>
    /// The value is read before it is stored, so a member without a setter throws only after the
    /// input has moved on.
    /// </summary>
    public void ReadInput(object parent, MessageInput input) => WriteValue(parent, ReadInput(input));

    /// <summary>
    /// Returns the value without needing a parent object to store it in.
    /// </summary>
    public object? ReadInput(MessageInput input) => input.ReadObjectWithConvert(_type);

    private Func<object, object?> CompileRead(MemberInfo member)
    {
        var parent = Expression.Parameter(typeof(object));
        var value = Expression.MakeMemberAccess(Expression.Convert(parent, member.DeclaringType!), member);
        // The conversion to object boxes value types, so one delegate type serves every member.
        return Expression.Lambda<Func<object, object?>>(Expression.Convert(value, typeof(object)), parent).Compile();
    }

    private Action<object, object?> CompileWrite(MemberInfo member)
    {
        var (parent, value) = (Expression.Parameter(typeof(object)), Expression.Parameter(typeof(object)));
        var target = Expression.MakeMemberAccess(Expression.Convert(parent, member.DeclaringType!), member);
        // Null becomes the default of a value type, such as zero.
        Expression converted = _type.IsValueType && Nullable.GetUnderlyingType(_type) == null
            ? Expression.Condition(Expression.Equal(value, Expression.Constant(null)), Expression.Default(_type), Expression.Convert(value, _type))
            : Expression.Convert(value, _type);
        // The cast unboxes without widening: a boxed int written to a long member throws
        // InvalidCastException.
        return Expression.Lambda<Action<object, object?>>(Expression.Assign(target, converted), parent, value).Compile();
    }
}
