namespace Vantor.Qor.Client.Io.Converter;

public static class Converters
{
    private static readonly ConvertPipeline PIPELINE =
        new(new ListConverter(), new DictionaryConverter(), new ArrayConverter(), new EnumStringConverter());

    public static object? ConvertOutput(object? output) => PIPELINE.ConvertOutput(output);

    public static object? ConvertInput(Type type, object? instance) => PIPELINE.ConvertInput(type, instance);

    public static T? ConvertInput<T>(object? instance) => (T?)ConvertInput(typeof(T), instance);
}
