/*
 * Gives the value to one converter after another and returns the first non-null result, so the
 * order of the constructor's arguments decides when several could apply.
 */
namespace Vantor.Qor.Client.Io.Converter;

/// <summary>Tries its converters in order; a value to which none applies stays unchanged.</summary>
public sealed class ConvertPipeline(params Converter[] converters)
{
    private readonly Converter[] _converters = converters;

    public object? ConvertInput(Type type, object? input)
    {
        // Null ends here, since a null result from a converter would only read as "doesn't apply".
        if (input == null) return null;
        foreach (var converter in _converters)
        {
            if (converter.ConvertInput(type, input) is { } converted) return converted;
        }
        return input;
    }

    public object? ConvertOutput(object? output)
    {
        if (output == null) return null;
        foreach (var converter in _converters)
        {
            if (converter.ConvertOutput(output) is { } converted) return converted;
        }
        return output;
    }
}
