namespace Vantor.Qor.Client.Io.Converter;

/// <summary>Turns values into what the format knows, and back towards a declared type. None means "not mine".</summary>
public abstract class Converter
{
    public virtual object? ConvertInput(Type type, object? input) => null;
    public virtual object? ConvertOutput(object? output) => null;

    public T? ConvertInput<T>(object? input) => (T?)ConvertInput(typeof(T), input);
}
