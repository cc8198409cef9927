using Vantor.Qor.Client.Util;

namespace DereDud.Serialization;

/// <summary>Turns saved games into bytes and back. The bytes are the encoded record, then zeros up to the buffer's capacity.</summary>
public static class TransferObjectSerializer
{
    /// <summary>
    /// Prepares on another thread what saving needs. Without this, the picture freezes for a moment when a game is saved for the first time.
    /// </summary>
    public static Task Prepare()
    {
        var types = SerializationContext.GetDescribedTypes();
        return Task.Run(() =>
        {
            foreach (var type in types) SerializationContext.GetDescriptor(type);
            // The code that writes is compiled when it is first used, so write something now.
            SerializeObject(new Dictionary<string, object> { ["values"] = new List<object> { 1, 1f, "" } });
        });
    }

    public static byte[] SerializeObject(object? obj)
    {
        var buffer = new ByteBuffer();
        new MessageOutput(buffer).WriteObjectWithConvert(obj);
        return buffer.InternalBuffer;
    }

    public static object? DeserializeObject(Type type, byte[] obj) => new MessageInput(new ByteBuffer(obj)).ReadObjectWithConvert(type);

    public static T? DeserializeObject<T>(byte[] obj) => (T?)DeserializeObject(typeof(T), obj);
}
