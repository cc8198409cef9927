/*
 * Encodes values for MessageInput. WriteObject lets ResolveType choose a type code, then writes
 * the header and the body; lists, maps and records do the same for the values inside them.
 * Finished containers are remembered in _refs by identity. Their numbers are not written beside
 * them, so writer and reader must count the same values in the same order. A raw object first goes
 * through a MessageOutput of its own, because its length stands before its bytes.
 */
using System.Collections;
using System.Globalization;
using Vantor.Qor.Client.Util;

namespace Vantor.Qor.Client.Io;

/// <summary>Writes a stream of values. An object that was written before is replaced by a reference to its number.</summary>
public sealed class MessageOutput(ByteBuffer buf)
{
    private readonly ByteBuffer _buf = buf;
    /// <summary>
    /// Keys are compared by identity, so two equal but separate objects are both written in full
    /// and stay separate when read.
    /// </summary>
    private readonly Dictionary<object, int> _refs = new(ReferenceEqualityComparer.Instance);
    private ByteBuffer? _raw;
    private int _lastRef;
    private Nesting _nesting;

    public void WriteByte(byte value) => _buf.WriteByte(value);
    public void WriteBoolean(bool value) => _buf.WriteByte(value ? (byte)1 : (byte)0);
    public void WriteChar(char value) => _buf.WriteChar(value);
    public void WriteShort(short value) => _buf.WriteInt16(value);
    public void WriteUnsignedShort(ushort value) => _buf.WriteUInt16(value);
    public void WriteInt(int value) => _buf.WriteInt32(value);
    public void WriteLong(long value) => _buf.WriteInt64(value);
    public void WriteFloat(float value) => _buf.WriteSingle(value);
    public void WriteDouble(double value) => _buf.WriteDouble(value);
    public void WriteUtf(string value) => _buf.WriteUtf8String(value);
    public void Write(byte[] bytes) => _buf.WriteBytes(bytes);
    public void Write(byte[] bytes, int offset, int count) => _buf.WriteBytes(bytes, offset, count);

    /// <summary>Before writing, turns lists and maps into the format's own types, and enumeration values into their names.</summary>
    public void WriteObjectWithConvert(object? value) => WriteObject(Converters.ConvertOutput(value));

    public void WriteObject(object? value)
    {
        var type = ResolveType(value);
        WriteHeader(type, value);
        WriteBody(type, value);
    }

    private void WriteHeader(DataType type, object? value)
    {
        _buf.WriteByte((byte)type);
        if (type is DataType.OBJECT or DataType.RAW_OBJECT) _buf.WriteUtf8String(SerializationContext.GetAliasByType(value!.GetType()));
    }

    private DataType ResolveType(object? value)
    {
        if (value == null) return DataType.NULL;
        var type = value.GetType();
        if (!type.IsValueType && _refs.ContainsKey(value)) return DataType.REF;
        // The order of the cases matters: a list or map that is also ITransferable is written as a
        // list or map, not by its own WriteOutput.
        return value switch
        {
            bool known => known ? DataType.BOOLEAN_TRUE : DataType.BOOLEAN_FALSE,
            Enum => DataType.OBJECT,
            byte => DataType.BYTE,
            char => DataType.CHAR,
            short => DataType.SHORT,
            int => DataType.INT,
            long => DataType.LONG,
            float => DataType.FLOAT,
            double => DataType.DOUBLE,
            string => DataType.STRING,
            DateTime => DataType.DATE,
            IList list => IsTypedArray(list) ? DataType.TYPED_ARRAY : DataType.ARRAY,
            IDictionary => DataType.MAP,
            ITransferable => DataType.RAW_OBJECT,
            _ => SerializationContext.ResolveExternal(type) != null ? DataType.RAW_OBJECT : DataType.OBJECT,
        };
    }

    /// <summary>Whether one header can serve all elements: they have the same class and type code, and none is written as a reference.</summary>
    private bool IsTypedArray(IList list)
    {
        // An empty list has no element to take the header from. A bool carries its value in the
        // type code, so true and false can't share a header.
        if (list.Count == 0 || list[0] is null or bool) return false;
        // ResolveType comes back here when the first element is itself a list. Counting the depth
        // stops a list that starts with itself, which would otherwise recurse without end before a
        // body is written.
        _nesting.Enter();
        var typed = HasOneKind(list);
        _nesting.Leave();
        return typed;
    }

    private bool HasOneKind(IList list)
    {
        var type = list[0]!.GetType();
        var code = ResolveType(list[0]);
        if (code == DataType.REF) return false;
        // An object that occurs twice needs a body and then a reference, which have different
        // headers. So [p, p] becomes an ARRAY, while [p, q] with two new objects of one class can
        // be a TYPED_ARRAY.
        var seen = IsNumbered(code) && !type.IsValueType ? new HashSet<object>(ReferenceEqualityComparer.Instance) { list[0]! } : null;
        for (var i = 1; i < list.Count; i++)
        {
            var element = list[i];
            if (element == null || element.GetType() != type || ResolveType(element) != code) return false;
            if (seen?.Add(element) == false) return false;
        }
        return true;
    }

    private void WriteBody(DataType type, object? value)
    {
        // NULL and the two booleans have no case, because their type code already says everything.
        switch (type)
        {
            case DataType.BYTE: _buf.WriteByte((byte)value!); break;
            case DataType.CHAR: _buf.WriteChar((char)value!); break;
            case DataType.SHORT: _buf.WriteInt16((short)value!); break;
            case DataType.INT: _buf.WriteInt32((int)value!); break;
            case DataType.LONG: _buf.WriteInt64((long)value!); break;
            case DataType.FLOAT: _buf.WriteSingle((float)value!); break;
            case DataType.DOUBLE: _buf.WriteDouble((double)value!); break;
            case DataType.STRING: _buf.WriteUtf8String((string)value!); break;
            case DataType.DATE: _buf.WriteInt64(((DateTime)value!).ToMilliseconds()); break;
            case DataType.REF: _buf.WriteInt32(_refs[value!]); break;
        }
        if (!IsNumbered(type)) return;
        _nesting.Enter();
        switch (type)
        {
            case DataType.ARRAY: WriteArray((IList)value!); break;
            case DataType.TYPED_ARRAY: WriteTypedArray((IList)value!); break;
            case DataType.OBJECT: SerializationContext.GetDescriptor(value!.GetType()).WriteOutput(value, this); break;
            case DataType.RAW_OBJECT: WriteRawObject(value!); break;
            case DataType.MAP: WriteMap((IDictionary)value!); break;
        }
        _nesting.Leave();
        // The number comes after the body, so inner values are counted first: for [[1], [2]] the
        // inner lists get 1 and 2, the outer one 3. An object that contains itself is therefore
        // not yet known when met again, and ends at the nesting limit. The count moves on even if
        // TryAdd finds the object present, as when a typed array holds p after an element that
        // contains p. The reader numbers both copies, and references keep to the first.
        if (!value!.GetType().IsValueType) _refs.TryAdd(value, ++_lastRef);
    }

    private static bool IsNumbered(DataType type) =>
        type is DataType.ARRAY or DataType.TYPED_ARRAY or DataType.OBJECT or DataType.RAW_OBJECT or DataType.MAP;

    private void WriteArray(IList list)
    {
        _buf.WriteInt32(list.Count);
        foreach (var element in list) WriteObject(element);
    }

    private void WriteTypedArray(IList list)
    {
        var type = ResolveType(list[0]);
        // ReadTypedArray expects the count first, then the one header, then bare bodies.
        _buf.WriteInt32(list.Count);
        WriteHeader(type, list[0]);
        foreach (var element in list) WriteBody(type, element);
    }

    private void WriteMap(IDictionary map)
    {
        _buf.WriteInt32(map.Count);
        foreach (DictionaryEntry entry in map)
        {
            // Keys become text in the invariant culture, so 1.5 is "1.5" under any system
            // language. The reader gets strings back, and keys with the same text, such as 1 and
            // "1", fall together there.
            _buf.WriteUtf8String(Convert.ToString(entry.Key, CultureInfo.InvariantCulture) ?? "");
            WriteObject(entry.Value);
        }
    }

    private void WriteRawObject(object value)
    {
        // All raw objects of this output share one buffer, since they are written one after the other. Those nested in this one get another.
        var nested = _raw ?? new ByteBuffer();
        _raw = null;
        (nested.Position, nested.Length) = (0, 0);
        // This output knows no objects yet, so its numbers begin at 1, as ReadWithOwnNumbers
        // expects. It goes on from the current depth; otherwise raw objects inside each other
        // would escape the nesting limit.
        var output = new MessageOutput(nested) { _nesting = _nesting };
        if (value is ITransferable transferable)
        {
            transferable.WriteOutput(output);
        }
        else
        {
            var type = value.GetType();
            var serializer = SerializationContext.ResolveExternal(type) ?? throw new InvalidOperationException(
                $"failed to serialize: {type.FullName}, should be ITransferable or has IEXternalSerializer");
            serializer.WriteOutput(value, output);
        }
        // The length lets a reader that lacks the class skip the object. InternalBuffer may be
        // longer than what was written, so the copy stops at Length.
        _buf.WriteInt32(nested.Length);
        _buf.WriteBytes(nested.InternalBuffer, 0, nested.Length);
        _raw = nested;
    }
}
