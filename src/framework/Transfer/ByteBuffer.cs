using System.Buffers.Binary;
using System.Text;

namespace Vantor.Qor.Client.Util;

/// <summary>Bytes with a cursor: either a growing buffer to write, or a read-only window over the caller's array. All numbers are big-endian.</summary>
public sealed class ByteBuffer
{
    public const int DEFAULT_BUFFER_CAPACITY = 8192;

    private readonly bool _readOnly;
    private byte[] _buf;
    private int _capacity;

    public ByteBuffer() : this(DEFAULT_BUFFER_CAPACITY)
    {
    }

    public ByteBuffer(int capacity)
    {
        _buf = new byte[capacity];
        _capacity = capacity;
    }

    public ByteBuffer(byte[] buf) : this(buf, 0, buf.Length)
    {
    }

    public ByteBuffer(byte[] buf, int offset, int length)
    {
        _buf = buf;
        _capacity = length;
        _readOnly = true;
        Offset = offset;
        Length = length;
    }

    public int Offset { get; }
    public int Length { get; set; }

    /// <summary>The cursor, counted from <see cref="Offset"/>.</summary>
    public int Position { get; set; }

    public int Capacity => _capacity;
    public int AvailableBytes => Length - Position;

    /// <summary>The array itself, not a copy.</summary>
    public byte[] InternalBuffer => _buf;

    /// <summary>How many bytes a read can still get: up to the end of the array, which may lie behind <see cref="Length"/>.</summary>
    internal int BytesToEnd => Math.Max(0, _buf.Length - Offset - Position);

    public byte ReadByte() => Take(1)[0];

    public char ReadChar() => (char)ReadUInt16();

    public short ReadInt16() => BinaryPrimitives.ReadInt16BigEndian(Take(2));

    public ushort ReadUInt16() => BinaryPrimitives.ReadUInt16BigEndian(Take(2));

    public int ReadInt32() => BinaryPrimitives.ReadInt32BigEndian(Take(4));

    public uint ReadUInt32() => BinaryPrimitives.ReadUInt32BigEndian(Take(4));

    public long ReadInt64() => BinaryPrimitives.ReadInt64BigEndian(Take(8));

    public ulong ReadUInt64() => BinaryPrimitives.ReadUInt64BigEndian(Take(8));

    public float ReadSingle() => BinaryPrimitives.ReadSingleBigEndian(Take(4));

    public double ReadDouble() => BinaryPrimitives.ReadDoubleBigEndian(Take(8));

    public void ReadBytes(byte[] arr) => ReadBytes(arr, 0, arr.Length);

    public void ReadBytes(byte[] arr, int offset, int length) => Take(length).CopyTo(arr.AsSpan(offset, length));

    public string ReadUtf8String() => Encoding.UTF8.GetString(Take(ReadUInt16()));

    public void SkipBytes(int count) => Position += count;

    public void WriteByte(byte value) => Reserve(1)[0] = value;

    public void WriteChar(char value) => WriteUInt16(value);

    public void WriteInt16(short value) => BinaryPrimitives.WriteInt16BigEndian(Reserve(2), value);

    public void WriteUInt16(ushort value) => BinaryPrimitives.WriteUInt16BigEndian(Reserve(2), value);

    public void WriteInt32(int value) => BinaryPrimitives.WriteInt32BigEndian(Reserve(4), value);

    public void WriteUInt32(uint value) => BinaryPrimitives.WriteUInt32BigEndian(Reserve(4), value);

    public void WriteInt64(long value) => BinaryPrimitives.WriteInt64BigEndian(Reserve(8), value);

    public void WriteUInt64(ulong value) => BinaryPrimitives.WriteUInt64BigEndian(Reserve(8), value);

    public void WriteSingle(float value) => BinaryPrimitives.WriteSingleBigEndian(Reserve(4), value);

    public void WriteDouble(double value) => BinaryPrimitives.WriteDoubleBigEndian(Reserve(8), value);

    public void WriteBytes(byte[] arr) => WriteBytes(arr, 0, arr.Length);

    public void WriteBytes(byte[] arr, int offset, int length) => arr.AsSpan(offset, length).CopyTo(Reserve(length));

    public void WriteUtf8String(string value)
    {
        var length = Encoding.UTF8.GetByteCount(value);
        // The count has 16 bits: a longer text would make everything behind it unreadable.
        if (length > ushort.MaxValue) throw new ArgumentException($"text of {length} bytes is too long, at most {ushort.MaxValue} fit");
        WriteUInt16((ushort)length);
        Encoding.UTF8.GetBytes(value, Reserve(length));
    }

    public byte[] ToArray() => _buf.AsSpan(Offset, Length).ToArray();

    /// <summary>Moves the unread bytes to the front, so that more can be received behind them.</summary>
    public void MoveLeftRemaining()
    {
        if (_readOnly) throw new InvalidOperationException("readOnly buffer doesn't support moving operation");
        var remaining = Length - Position;
        if (Position >= 1 && remaining >= 1) _buf.AsSpan(Position, remaining).CopyTo(_buf);
        Length = remaining;
        Position = 0;
    }

    public void Expand(int capacity)
    {
        if (_readOnly) throw new InvalidOperationException("readOnly buffer doesn't support expanding operation");
        if (capacity <= _capacity) return;
        Array.Resize(ref _buf, capacity);
        _capacity = capacity;
    }

    /// <summary>A stream over the unread bytes of the same array.</summary>
    public Stream GetStream() => new MemoryStream(_buf, Offset + Position, Length - Position);

    public string ToHexString(int offset, int length) => Convert.ToHexStringLower(_buf, Offset + offset, length);

    public override string ToString() => ToHexString(0, Length);

    private ReadOnlySpan<byte> Take(int width)
    {
        var start = Offset + Position;
        Position += width;
        if (width < 0 || start < 0 || start + (long)width > _buf.Length) throw new IndexOutOfRangeException();
        return _buf.AsSpan(start, width);
    }

    private Span<byte> Reserve(int width)
    {
        if (_readOnly) throw new InvalidOperationException("buffer is readOnly");
        EnsureCapacity(width);
        var start = Position;
        Position += width;
        if (Position > Length) Length = Position;
        return _buf.AsSpan(start, width);
    }

    private void EnsureCapacity(int diff)
    {
        var needed = Length + diff;
        // The capacity grows to a multiple of itself, to keep the number of copies small. Saved games are stored with the buffer's size.
        if (needed > _capacity) Expand(checked((needed / _capacity + 1) * _capacity));
    }
}
