namespace Vantor.Qor.Client.Io.External;

/// <summary>Writes and reads the objects of a class that knows nothing of the format.</summary>
public interface IExternalSerializer
{
    object ReadInput(Type type, MessageInput input);
    void WriteOutput(object value, MessageOutput output);
}
