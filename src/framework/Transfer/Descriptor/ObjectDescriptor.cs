/*
 * Maps one class to the named fields of its record in the transfer format, and moves their values
 * between instances and messages. The constructor collects the marked members by reflection, and
 * reading and writing then work from that table. A record is a count followed by pairs of name and
 * value, so WriteOutput and ReadFields must keep the same layout. Reading either fills a new
 * instance field by field or, if a public constructor bears TransferInit, gathers the values first
 * and then calls it.
 */
using System.Reflection;
using Vantor.Qor.Client.Util;

namespace Vantor.Qor.Client.Io.Descriptor;

/// <summary>The members of a class marked with [TransferField], in the order in which they are written: its own, then those of its base classes.</summary>
public sealed class ObjectDescriptor
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly Type _type;
    private readonly OrderedDictionary<string, FieldDescriptor> _fields = [];
    private readonly ConstructorInfo? _constructor;
    private readonly string[] _constructorValues;

    public ObjectDescriptor(Type type)
    {
        _type = type;
        // Members also yields inherited members that aren't private, so this walk meets them again
        // at their own level. It is needed for the private ones of base classes. A name that is
        // already known keeps its place in the order.
        for (var level = type; level != null; level = level.BaseType)
        {
            foreach (var field in Members(level, at => at.GetFields(Own), field => field.IsPrivate)) Add(field);
            foreach (var property in Members(level, at => at.GetProperties(Own), IsPrivate)) Add(property);
        }
        _constructor = type.GetConstructors().FirstOrDefault(c => c.GetCustomAttribute<TransferInit>() != null);
        _constructorValues = _constructor?.GetCustomAttribute<TransferInit>()!.Values ?? [];
    }

    public IEnumerable<FieldDescriptor> Fields => _fields.Values;

    public void WriteOutput(object instance, MessageOutput output)
    {
        // More than 65535 fields raise an OverflowException here instead of wrapping to a wrong
        // count.
        output.WriteUnsignedShort(checked((ushort)_fields.Count));
        foreach (var (name, field) in _fields)
        {
            output.WriteUtf(name);
            field.WriteOutput(instance, output);
        }
    }

    public object ReadInput(MessageInput input)
    {
        if (_constructor == null)
        {
            var instance = Activator.CreateInstance(_type, nonPublic: true)!;
            ReadInput(instance, input);
            return instance;
        }
        var values = new Dictionary<string, object?>();
        ReadFields(input, field => values[field.Name] = field.ReadInput(input));
        // The arguments follow the order of the marker's names. A name that was not in the message
        // gives null, which Invoke turns into the default of a value type, such as 0 for an int.
        return _constructor.Invoke([.. _constructorValues.Select(name => values.GetValueOrDefault(name))]);
    }

    public void ReadInput(object instance, MessageInput input) => ReadFields(input, field => field.ReadInput(instance, input));

    private void ReadFields(MessageInput input, Action<FieldDescriptor> readKnown)
    {
        for (var count = input.ReadUnsignedShort(); count > 0; count--)
        {
            var name = input.ReadUtf();
            try
            {
                // The value of an unknown name is still read and then dropped, because the next
                // name starts right after it.
                if (_fields.TryGetValue(name, out var field)) readKnown(field);
                else input.ReadObject();
            }
            catch (Exception error)
            {
                throw new ArgumentException($"failed to deserialize field: {name}", error);
            }
        }
    }

    /// <summary>A class's own members in the order of their declaration, then what it inherits and can see, nearest class first.</summary>
    private static IEnumerable<T> Members<T>(Type level, Func<Type, T[]> declared, Func<T, bool> isPrivate) where T : MemberInfo
    {
        for (var at = level; at != null; at = at.BaseType)
        {
            foreach (var member in declared(at).OrderBy(member => member.MetadataToken))
            {
                if (at == level || !isPrivate(member)) yield return member;
            }
        }
    }

    private static bool IsPrivate(PropertyInfo property) => property.GetAccessors(nonPublic: true).All(accessor => accessor.IsPrivate);

    private void Add(FieldInfo field)
    {
        if (field.Name.Contains("__BackingField") || field.GetCustomAttribute<TransferField>() is not { } marker) return;
        // "_count" becomes "count", and a name given by the marker is trimmed in the same way.
        var name = (marker.Field ?? field.Name).TrimStart('_');
        _fields[name] = new FieldDescriptor(name, field);
    }

    private void Add(PropertyInfo property)
    {
        if (property.GetCustomAttribute<TransferField>() is not { } marker) return;
        var name = marker.Field ?? StringExtensions.Uncapitalize(property.Name);
        // A known entry gives way to a property if it is read-only and the property can be
        // written, as when an override declares just a getter and the base property has the
        // setter.
        if (!_fields.TryGetValue(name, out var known)) _fields.Add(name, new FieldDescriptor(name, property));
        else if (known.IsReadOnly && property.CanWrite) _fields[name] = new FieldDescriptor(name, property);
    }
}
