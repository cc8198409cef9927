/*
 * Rebuilds a declared array from a received list, running each element through Converters; output
 * needs no override here, since arrays are IList and ListConverter takes them.
 */
namespace Vantor.Qor.Client.Io.Converter;

public sealed class ArrayConverter : Converter
{
    public override object? ConvertInput(Type type, object? input)
    {
        if (input is not List<object?> list || !type.IsArray) return null;
        var element = type.GetElementType()!;
        var converted = Array.CreateInstance(element, list.Count);
        for (var i = 0; i < list.Count; i++) converted.SetValue(Converters.ConvertInput(element, list[i]), i);
        return converted;
    }
}
