namespace Vantor.Qor.Client.Io.Converter;

/// <summary>Turns values into types that the transfer format knows, and back into the declared type. Null means that this converter doesn't apply.</summary>
public abstract class Converter
{
    public virtual object? ConvertInput(Type type, object? input) => null;
    public virtual object? ConvertOutput(object? output) => null;

    public T? ConvertInput<T>(object? input) => (T?)ConvertInput(typeof(T), input);
}
