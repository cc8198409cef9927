/*
 * Copies a dictionary into one with converted keys and values for output, and rebuilds the
 * declared generic dictionary from string keys on input. Keys pass only through the enum
 * converter, values through the whole pipeline.
 */
using System.Collections;

namespace Vantor.Qor.Client.Io.Converter;

public sealed class DictionaryConverter : Converter
{
    private readonly ConvertPipeline _keyConverters = new(new EnumStringConverter());

    public override object? ConvertOutput(object? output)
    {
        if (output is not IDictionary map) return null;
        var converted = new Dictionary<object, object?>(map.Count);
        // Add throws if two keys convert to the same name, whereas the indexer used on input lets
        // the later entry win.
        foreach (DictionaryEntry entry in map)
            converted.Add(_keyConverters.ConvertOutput(entry.Key)!, Converters.ConvertOutput(entry.Value));
        return converted;
    }

    public override object? ConvertInput(Type type, object? input)
    {
        if (input is not Dictionary<string, object?> map || !type.IsGenericType || type.GetGenericArguments() is not [var key, var value]) return null;
        var target = typeof(Dictionary<,>).MakeGenericType(key, value);
        if (!type.IsAssignableFrom(target)) return null;
        var converted = (IDictionary)Activator.CreateInstance(target)!;
        foreach (var (name, element) in map)
            converted[_keyConverters.ConvertInput(key, name)!] = Converters.ConvertInput(value, element);
        return converted;
    }
}
