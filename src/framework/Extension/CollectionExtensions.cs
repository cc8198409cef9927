namespace ZelkCommons.Extension;

public static class DictionaryExtension
{
    public static T? GetOrDefault<T>(this IReadOnlyDictionary<string, T> map, string key, T? defaultValue = default) =>
        map.TryGetValue(key, out var value) ? value : defaultValue;
}

public static class ListExtension
{
    /// <summary>Splits the list into lists of at most <paramref name="nSize"/> items, each made when it is needed.</summary>
    public static IEnumerable<List<T>> SplitList<T>(this List<T> items, int nSize)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(nSize, 1);
        return Chunks(items, nSize);
    }

    private static IEnumerable<List<T>> Chunks<T>(List<T> items, int size)
    {
        for (var start = 0; start < items.Count; start += size)
            yield return items.GetRange(start, Math.Min(size, items.Count - start));
    }
}
