/*
 * Turns attributes and child elements into pairs of a member and a ValuePlan, which the caller
 * stores and TreeBuild later applies to each copy. Fields finds the member and passes attributes
 * to FromText and child elements to FromElement; the latter calls back into Fields for nested
 * classes and into FromText for plain items. A null plan means that no value could be made, and
 * the field is then left out. References are the exception to immediate reading: they are returned
 * empty and filled when the scope ends.
 */
using System.Collections;
using System.Xml.Linq;

namespace Engine;

/// <summary>Reads the fields of components and plain classes from attributes and child elements.</summary>
internal static class ValueReader
{
    /// <summary>
    /// Being an iterator, this does nothing until it is enumerated, and a caller that stops early
    /// would miss reports. The excepted name is an attribute that belongs to the caller, such as
    /// the key of a map item.
    /// </summary>
    public static IEnumerable<(Member Member, ValuePlan Value)> Fields(Type type, XElement element, ReadScope scope, string? except = null)
    {
        foreach (var attribute in element.Attributes())
        {
            var name = attribute.Name.LocalName;
            if (name == except) continue;
            var member = Find(type, name);
            if (member is not { CanSet: true }) scope.Report(attribute, $"{type.Name} has no field {name}.");
            else if (FromText(member.Type, attribute.Value, attribute, scope) is { } value) yield return (member, value);
        }
        foreach (var child in element.Elements())
        {
            var member = Find(type, child.Name.LocalName);
            // Unlike an attribute, an element doesn't require a setter. ValuePlan.Put can be
            // overridden, so a plan isn't bound to assign the member.
            if (member == null) scope.Report(child, $"{type.Name} has no field {child.Name}.");
            else if (FromElement(member, child, scope) is { } value) yield return (member, value);
        }
    }

    private static Member? Find(Type type, string name) =>
        type.IsAssignableTo(typeof(SceneComponent)) ? MemberTable.Component(type, name) : MemberTable.Of(type).Find(name);

    /// <summary>
    /// Picks the reading by type; the order matters, since list interfaces must be taken as lists
    /// before the test for interfaces treats the text as an object path. A known type with
    /// unreadable text leaves the chain and reaches the report at the end.
    /// </summary>
    private static ValuePlan? FromText(Type type, string text, XObject at, ReadScope scope)
    {
        if (TextValue.Knows(type))
        {
            if (TextValue.Read(type, text) is { } value) return new FixedValue(value);
        }
        else if (AssetKinds.Of(type) is { } kind)
        {
            // An empty text sets null explicitly, whereas a file that isn't found gives no plan
            // and leaves the field alone.
            if (text == "") return new FixedValue(null);
            return scope.File.Find(kind, text, at) is { } file ? new FixedValue(scope.File.Store.Get(kind, file)) : null;
        }
        else if (ItemType(type) is { } itemType)
        {
            // "1 2 3" for an int list gives three items. Parts that can't be read are reported and
            // dropped, so the list gets shorter, and an empty text gives an empty list.
            var items = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(part => FromText(itemType, part, at, scope));
            return new ListValue(itemType, type.IsArray, [.. items.OfType<ValuePlan>()]);
        }
        else if (type == typeof(SceneObject) || type.IsAssignableTo(typeof(SceneComponent)) || type.IsInterface)
        {
            return text == "" ? new FixedValue(null) : Reference(type, text, at, scope);
        }
        scope.Report(at, $"\"{text}\" is no {NameOf(type)}.");
        return null;
    }

    private static ReferenceValue Reference(Type type, string path, XObject at, ReadScope scope)
    {
        var reference = new ReferenceValue();
        // The target may stand further down in the file, so the lookup waits until all objects are
        // read. The path starts at the root of the scope, not at the object that holds the field.
        scope.AtEnd(() =>
        {
            var target = scope.Root.Find(path);
            if (target == null) scope.Report(at, $"There is no object at \"{path}\".");
            else if (type == typeof(SceneObject)) reference.Object = target;
            else if ((reference.Component = target.Get(type)) == null) scope.Report(at, $"The object at \"{path}\" has no {type.Name}.");
        });
        return reference;
    }

    /// <summary>
    /// IsRecord comes last because it doesn't rule out curves, maps, lists or event types, which
    /// need their own reading.
    /// </summary>
    private static ValuePlan? FromElement(Member member, XElement element, ReadScope scope)
    {
        var type = member.Type;
        if (type == typeof(Curve)) return CurveFrom(element, scope);
        if (type.IsGenericType && type.IsAssignableTo(typeof(IDictionary))) return MapFrom(type, element, scope);
        if (ItemType(type) is { } itemType)
            return new ListValue(itemType, type.IsArray, [.. ItemsOf(element, scope).Select(item => ItemFrom(itemType, item, scope)).OfType<ValuePlan>()]);
        if (EventValue.AddMethod(type) is { } add) return EventReader.Read(type, add, element, scope);
        if (IsRecord(type)) return new RecordValue(type, [.. Fields(type, element, scope)]);
        scope.Report(element, $"{member.Name} is written as an attribute.");
        return null;
    }

    private static MapValue MapFrom(Type type, XElement element, ReadScope scope)
    {
        var types = type.GetGenericArguments();
        var entries = new List<(object, ValuePlan)>();
        foreach (var item in ItemsOf(element, scope))
        {
            var text = item.Attribute("key")?.Value ?? "";
            // A missing key is tried as an empty text. Of two equal keys the first stays; an item
            // whose value can't be read isn't entered, so its key remains free.
            if (TextValue.Read(types[0], text) is not { } key) scope.Report(item, $"The key \"{text}\" is no {NameOf(types[0])}.");
            else if (entries.Exists(entry => entry.Item1.Equals(key))) scope.Report(item, $"The key \"{text}\" stands there twice.");
            else if (ItemFrom(types[1], item, scope, "key") is { } value) entries.Add((key, value));
        }
        return new MapValue(type, entries);
    }

    /// <summary>
    /// A plain item has its text in the value attribute or, without one, between its tags, so both
    /// ways of writing 3 mean the same.
    /// </summary>
    private static ValuePlan? ItemFrom(Type type, XElement item, ReadScope scope, string? except = null) =>
        IsRecord(type)
            ? new RecordValue(type, [.. Fields(type, item, scope, except)])
            : FromText(type, item.Attribute("value")?.Value ?? item.Value, item, scope);

    /// <summary>
    /// Parts left out count as 0: a key with just t 1 and v 2 becomes (1, 2, 0, 0). Keys keep the
    /// order of the file.
    /// </summary>
    private static FixedValue CurveFrom(XElement element, ReadScope scope)
    {
        var keys = new List<CurveKey>();
        foreach (var key in element.Elements())
        {
            if (key.Name != "key") scope.Report(key, $"A curve has keys, not <{key.Name}>.");
            else keys.Add(new CurveKey(Number(key, "t", scope), Number(key, "v", scope), Number(key, "in", scope), Number(key, "out", scope)));
        }
        return new FixedValue(new Curve([.. keys]));
    }

    private static float Number(XElement element, string name, ReadScope scope)
    {
        if (element.Attribute(name) is not { } attribute) return 0;
        if (TextValue.Read(typeof(float), attribute.Value) is float number) return number;
        scope.Report(attribute, $"\"{attribute.Value}\" is no number.");
        return 0;
    }

    private static IEnumerable<XElement> ItemsOf(XElement element, ReadScope scope)
    {
        foreach (var child in element.Elements())
        {
            if (child.Name == "item") yield return child;
            else scope.Report(child, $"{element.Name} holds items, not <{child.Name}>.");
        }
    }

    /// <summary>Null when the type is no list.</summary>
    private static Type? ItemType(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        if (!type.IsGenericType) return null;
        // The type counts as a list if a List of its first type argument fits into it.
        // IReadOnlyList<int> passes, while int? and Dictionary<int, string> don't.
        var itemType = type.GetGenericArguments()[0];
        return type.IsAssignableFrom(typeof(List<>).MakeGenericType(itemType)) ? itemType : null;
    }

    /// <summary>
    /// Tells whether a type is written field by field. Whatever has a text form, is an asset or
    /// belongs to the engine's objects is excluded, as are types that can't be instantiated because
    /// they are interfaces or abstract.
    /// </summary>
    private static bool IsRecord(Type type) =>
        !TextValue.Knows(type) && AssetKinds.Of(type) == null && !type.IsAssignableTo(typeof(EngineObject)) && !type.IsInterface && !type.IsAbstract;

    private static string NameOf(Type type)
    {
        // Unwrapped so that int? is reported as a whole number too.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(float) || type == typeof(double)) return "number";
        if (type == typeof(int) || type == typeof(long)) return "whole number";
        return type.Name;
    }
}
