/*
 * Lays out the fields in front of a payload; the order of the calls is the wire format. The
 * directions differ: an outgoing header has a counter, a received one has none and takes 5 bytes.
 */
using Vantor.Qor.Client.Util;

namespace Vantor.Qor.Client.Io.Header;

public sealed class OutcomeMessageHeader
{
    /// <summary>
    /// 4 + 4 + 1 bytes. It must match Write, because the codec adds it to the frame length.
    /// </summary>
    public const int Size = 9;

    public uint Checksum { get; set; }
    public int Counter { get; set; }
    public byte Compression { get; set; }

    public void Write(ByteBuffer buffer)
    {
        buffer.WriteUInt32(Checksum);
        buffer.WriteInt32(Counter);
        buffer.WriteByte(Compression);
    }
}

public sealed class IncomeMessageHeader
{
    public uint Checksum { get; private set; }
    public byte Compression { get; private set; }

    public void Read(ByteBuffer buffer)
    {
        Checksum = buffer.ReadUInt32();
        Compression = buffer.ReadByte();
    }
}
