/*
 * Decodes what MessageOutput wrote: a type byte, an alias for records and raw objects, then the
 * body. ReadObject reads the first two and hands over to ReadBody, whose helpers come back to
 * ReadObject for the values inside. Finished lists, maps, records and raw objects get the next
 * number in _refs unless they are value types, and a later REF names them by that number, so the
 * numbering must follow the writer's. Descriptors and external serializers are handed this same
 * instance, so they share its position, numbers and limits.
 */
using Vantor.Qor.Client.Util;

namespace Vantor.Qor.Client.Io;

/// <summary>Reads a stream of values. Damaged or hostile bytes lead to an error, but never to an endless loop or a huge use of memory.</summary>
public sealed class MessageInput(ByteBuffer buf)
{
    // The most elements that a new list has room for: it grows as elements arrive, because the count in the bytes may be wrong.
    private const int MostReserved = 1024;

    // The most values that references may repeat. Each reference to a list gives a copy, so a few bytes could ask for billions of elements.
    private const int MostRepeated = 1 << 20;

    private readonly ByteBuffer _buf = buf;
    /// <summary>
    /// Entry 0 has the number 1. Size is how many values were read for the entry, itself included;
    /// ReadRef adds it again for a repetition.
    /// </summary>
    private List<(object? Value, int Size)> _refs = [];
    /// <summary>
    /// Enter and Leave change this struct in place, so the field can't be readonly: the calls would
    /// then act on a copy.
    /// </summary>
    private Nesting _nesting;

    /// <summary>How many values have been read, including those that references repeat.</summary>
    private int _size;
    private int _repeated;

    public byte ReadUnsignedByte() => _buf.ReadByte();
    public bool ReadBoolean() => _buf.ReadByte() != 0;
    public char ReadChar() => _buf.ReadChar();
    public ushort ReadUnsignedShort() => _buf.ReadUInt16();
    public int ReadInt() => _buf.ReadInt32();
    public long ReadLong() => _buf.ReadInt64();
    public float ReadFloat() => _buf.ReadSingle();
    public double ReadDouble() => _buf.ReadDouble();
    public string ReadUtf() => _buf.ReadUtf8String();
    public void Read(byte[] bytes) => _buf.ReadBytes(bytes);
    public void Read(byte[] bytes, int offset, int count) => _buf.ReadBytes(bytes, offset, count);

    public object? ReadObjectWithConvert(Type targetType) => Converters.ConvertInput(targetType, ReadObject());

    public T? ReadObjectWithConvert<T>() => (T?)ReadObjectWithConvert(typeof(T));

    public object? ReadObject()
    {
        var type = (DataType)_buf.ReadByte();
        return ReadBody(type, ReadAlias(type));
    }

    private string? ReadAlias(DataType type) => type is DataType.OBJECT or DataType.RAW_OBJECT ? _buf.ReadUtf8String() : null;

    private object? ReadBody(DataType type, string? alias)
    {
        // Take a list that holds [1, 2, 3] and then a reference to it. The inner list has the size
        // 4. The reference counts 1 here and 4 more in ReadRef, so the outer list ends with the
        // size 10.
        var sizeBefore = _size++;
        switch (type)
        {
            case DataType.NULL: return null;
            case DataType.BOOLEAN_FALSE: return false;
            case DataType.BOOLEAN_TRUE: return true;
            case DataType.BYTE: return _buf.ReadByte();
            case DataType.CHAR: return _buf.ReadChar();
            case DataType.SHORT: return _buf.ReadInt16();
            case DataType.INT: return _buf.ReadInt32();
            case DataType.LONG: return _buf.ReadInt64();
            case DataType.FLOAT: return _buf.ReadSingle();
            case DataType.DOUBLE: return _buf.ReadDouble();
            case DataType.STRING: return _buf.ReadUtf8String();
            case DataType.DATE: return DateTimeExtensions.FromMilliseconds(_buf.ReadInt64());
            case DataType.REF: return ReadRef();
        }
        // Simple values, strings included, have returned by now. They are neither nested nor
        // numbered, just as in MessageOutput.
        _nesting.Enter();
        var value = type switch
        {
            DataType.ARRAY => ReadArray(),
            DataType.TYPED_ARRAY => ReadTypedArray(),
            DataType.OBJECT => ReadRecord(alias ?? throw new ArgumentException("alias cannot be null")),
            DataType.RAW_OBJECT => ReadRawObject(alias ?? throw new ArgumentException("alias cannot be null")),
            DataType.MAP => ReadMap(),
            _ => throw new ArgumentException($"unsupported dataType: {(byte)type}"),
        };
        _nesting.Leave();
        // A skipped record is numbered too, so that references to later values still fit.
        if (value is not ValueType) _refs.Add((value, _size - sizeBefore));
        return value;
    }

    private object? ReadRef()
    {
        var number = _buf.ReadInt32();
        // Numbers are given to finished values, so a reference can't mean a list or record that is
        // still being read around it.
        if (number < 1 || number > _refs.Count) throw new IOException($"refId not found: {number}");
        var (value, size) = _refs[number - 1];
        _size += size;
        _repeated += size;
        return _repeated <= MostRepeated ? value : throw new IOException("references repeat too many values");
    }

    private int ReadCount(int leastBytesEach)
    {
        var count = _buf.ReadInt32();
        // The product is a long because 800000000 entries of 3 bytes would overflow an int, turn
        // negative and pass the check.
        if (count < 0 || (long)count * leastBytesEach > _buf.BytesToEnd)
            throw new ArgumentException($"{count} elements can't be in the {_buf.BytesToEnd} bytes left");
        return count;
    }

    private List<object?> ReadArray()
    {
        var count = ReadCount(1);
        var list = new List<object?>(Math.Min(count, MostReserved));
        for (var i = 0; i < count; i++) list.Add(ReadObject());
        return list;
    }

    private List<object?> ReadTypedArray()
    {
        var count = ReadCount(1);
        var type = (DataType)_buf.ReadByte();
        // Such values take no bytes, so the check of the count against the bytes left would not
        // limit them.
        if (type is DataType.NULL or DataType.BOOLEAN_FALSE or DataType.BOOLEAN_TRUE)
            throw new ArgumentException($"values of the type {type} have no bodies to list");
        var alias = ReadAlias(type);
        var list = new List<object?>(Math.Min(count, MostReserved));
        for (var i = 0; i < count; i++) list.Add(ReadBody(type, alias));
        return list;
    }

    private Dictionary<string, object?> ReadMap()
    {
        var count = ReadCount(3);
        var map = new Dictionary<string, object?>(Math.Min(count, MostReserved));
        // The key is read before its value, since C# evaluates the index first. If a key comes
        // twice, the last value stays.
        for (var i = 0; i < count; i++) map[_buf.ReadUtf8String()] = ReadObject();
        return map;
    }

    private object? ReadRecord(string alias)
    {
        var type = SerializationContext.GetTypeByAlias(alias);
        try
        {
            if (type != null) return SerializationContext.GetDescriptor(type).ReadInput(this);
            // Without a class for the alias, the fields are read just to get past them. This also
            // numbers the values inside them, as the writer did.
            for (var fields = _buf.ReadUInt16(); fields > 0; fields--)
            {
                _buf.ReadUtf8String();
                ReadObject();
            }
            return null;
        }
        catch (Exception error)
        {
            throw new ArgumentException(
                type == null ? $"failed to deserialize unknown obj, alias: {alias}" : $"failed to deserialize {type.FullName}, alias: {alias}", error);
        }
    }

    private object? ReadRawObject(string alias)
    {
        var type = SerializationContext.GetTypeByAlias(alias);
        var failure = type == null ? "failed to skip unknown obj" : $"failed to deserialize {type.FullName}";
        try
        {
            if (type == null)
            {
                // Skipping the bytes unread loses no numbers, because the values inside a raw
                // object are not numbered in the outer _refs.
                _buf.SkipBytes(ReadLength());
                return null;
            }
            if (type.IsAssignableTo(typeof(ITransferable))) return ReadTransferable(type);
            if (SerializationContext.ResolveExternal(type) is { } serializer)
            {
                failure = $"failed to deserialize external {type.FullName}";
                // The length stands before the body, so it must be taken from the stream although
                // the serializer itself decides how much it reads.
                ReadLength();
                return ReadWithOwnNumbers(() => serializer.ReadInput(type, this));
            }
        }
        catch (Exception error)
        {
            throw new ArgumentException($"{failure}, alias: {alias}", error);
        }
        throw new ArgumentException($"{failure}, alias: {alias}, should be ITransferable or has ExternalSerializer");
    }

    private object ReadTransferable(Type type)
    {
        var value = (ITransferable)Activator.CreateInstance(type, nonPublic: true)!;
        var length = ReadLength();
        var start = _buf.Position;
        ReadWithOwnNumbers(() =>
        {
            value.ReadInput(this);
            return value;
        });
        var consumed = _buf.Position - start;
        if (length < consumed) throw new ArgumentException("RAW_OBJ consumed length out of range");
        // Reading less than the length is allowed. With a length of 12 and 8 bytes consumed, the
        // last 4 are skipped so that the next value starts in the right place.
        _buf.SkipBytes(length - consumed);
        return value;
    }

    /// <summary>Raw objects number the values inside them separately, so references inside one mean only its own values.</summary>
    private object ReadWithOwnNumbers(Func<object> read)
    {
        // The numbers alone are separate: _size, _repeated and _nesting run on, so the limits
        // count what is inside raw objects too.
        var outer = _refs;
        _refs = [];
        var value = read();
        _refs = outer;
        return value;
    }

    private int ReadLength()
    {
        var length = _buf.ReadInt32();
        if (length < 0 || length > _buf.BytesToEnd) throw new ArgumentException($"{length} bytes are not among the {_buf.BytesToEnd} left");
        return length;
    }
}
