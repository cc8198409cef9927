/*
 * Holds the pipeline for whole values. The list, dictionary and array converters call back into it
 * for their elements, which is how nested collections are converted recursively.
 */
namespace Vantor.Qor.Client.Io.Converter;

public static class Converters
{
    private static readonly ConvertPipeline _pipeline =
        new(new ListConverter(), new DictionaryConverter(), new ArrayConverter(), new EnumStringConverter());

    public static object? ConvertOutput(object? output) => _pipeline.ConvertOutput(output);

    public static object? ConvertInput(Type type, object? instance) => _pipeline.ConvertInput(type, instance);

    public static T? ConvertInput<T>(object? instance) => (T?)ConvertInput(typeof(T), instance);
}
