namespace Vantor.Qor.Client.Io;

/// <summary>An object that writes and reads its own bytes.</summary>
public interface ITransferable
{
    void ReadInput(MessageInput input);
    void WriteOutput(MessageOutput output);
}
