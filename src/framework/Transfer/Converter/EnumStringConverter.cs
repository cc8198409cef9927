/*
 * Exchanges enum values for names through SerializationContext.EnumConventionType. On input a
 * nullable enum is unwrapped first, because IsEnum is false for the Nullable type itself.
 */
namespace Vantor.Qor.Client.Io.Converter;

public sealed class EnumStringConverter : Converter
{
    public override object? ConvertOutput(object? output) => output is Enum ? SerializationContext.EnumConventionType.Encode(output) : null;

    public override object? ConvertInput(Type type, object? input)
    {
        var wanted = Nullable.GetUnderlyingType(type) ?? type;
        return input is string name && wanted.IsEnum ? SerializationContext.EnumConventionType.Decode(wanted, name) : null;
    }
}
