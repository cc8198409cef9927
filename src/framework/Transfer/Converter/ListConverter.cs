/*
 * Copies any IList, arrays included, into a plain object list for output, and builds a typed List
 * from such a list on input. Elements go through Converters in both directions, and what was found
 * out about a declared type is kept for later calls.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Linq.Expressions;

namespace Vantor.Qor.Client.Io.Converter;

public sealed class ListConverter : Converter
{
    private sealed record Target(Type Element, Func<int, IList> Create);

    // Building a list type anew for each value would take most of the time of reading a saved game.
    private static readonly ConcurrentDictionary<Type, Target?> _targets = new();

    public override object? ConvertOutput(object? output)
    {
        if (output is not IList list) return null;
        var converted = new List<object?>(list.Count);
        foreach (var element in list) converted.Add(Converters.ConvertOutput(element));
        return converted;
    }

    public override object? ConvertInput(Type type, object? input)
    {
        // Types that don't fit are cached as null too, so they are examined again only if threads
        // race.
        if (input is not List<object?> list || _targets.GetOrAdd(type, FindTarget) is not { } target) return null;
        var converted = target.Create(list.Count);
        foreach (var value in list) converted.Add(Converters.ConvertInput(target.Element, value));
        return converted;
    }

    /// <summary>
    /// IReadOnlyList&lt;int&gt; gives a List&lt;int&gt;, which can be assigned to it;
    /// HashSet&lt;int&gt; gives null, and so does an array type, which is left to ArrayConverter.
    /// </summary>
    private static Target? FindTarget(Type type)
    {
        if (!type.IsGenericType || type.GetGenericArguments() is not [var element]) return null;
        var listType = typeof(List<>).MakeGenericType(element);
        if (!type.IsAssignableFrom(listType)) return null;
        var count = Expression.Parameter(typeof(int));
        return new Target(element, Expression.Lambda<Func<int, IList>>(Expression.New(listType.GetConstructor([typeof(int)])!, count), count).Compile());
    }
}
