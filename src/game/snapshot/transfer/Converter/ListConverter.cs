/*
 * Converts lists in both directions, handing each element to Converters. A value or target type
 * that doesn't fit gives null, not an exception.
 */
using System.Collections;

namespace Vantor.Qor.Client.Io.Converter;

public sealed class ListConverter : Converter
{
    public override object? ConvertOutput(object? output)
    {
        if (output is not IList list) return null;
        var converted = new List<object?>(list.Count);
        foreach (var element in list) converted.Add(Converters.ConvertOutput(element));
        return converted;
    }

    public override object? ConvertInput(Type type, object? input)
    {
        if (input is not List<object?> list || !type.IsGenericType || type.GetGenericArguments() is not [var element]) return null;
        var target = typeof(List<>).MakeGenericType(element);
        // The result is a List of the element type, so IList<int> passes as a target. HashSet<int>
        // gives null here, and int[] did so above because arrays aren't generic.
        if (!type.IsAssignableFrom(target)) return null;
        var converted = (IList)Activator.CreateInstance(target, list.Count)!;
        foreach (var value in list) converted.Add(Converters.ConvertInput(element, value));
        return converted;
    }
}
