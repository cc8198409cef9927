using Vantor.Qor.Client.Io;
using Vantor.Qor.Client.Util;

namespace DereDud.Serialization;

/// <summary>A saved game as bytes: the encoded record, then zeros up to the buffer's capacity.</summary>
public static class TransferObjectSerializer
{
    public static byte[] SerializeObject(object? obj)
    {
        var buffer = new ByteBuffer();
        new MessageOutput(buffer).WriteObjectWithConvert(obj);
        return buffer.InternalBuffer;
    }

    public static object? DeserializeObject(Type type, byte[] obj) => new MessageInput(new ByteBuffer(obj)).ReadObjectWithConvert(type);

    public static T? DeserializeObject<T>(byte[] obj) => (T?)DeserializeObject(typeof(T), obj);
}
