namespace Vantor.Qor.Client.Io;

/// <summary>The byte in front of each value, which tells its type.</summary>
public enum DataType : byte
{
    NULL = 1,
    BOOLEAN_FALSE = 2,
    BOOLEAN_TRUE = 3,
    BYTE = 4,
    CHAR = 5,
    SHORT = 6,
    INT = 7,
    LONG = 8,
    FLOAT = 9,
    DOUBLE = 10,
    STRING = 11,
    DATE = 12,
    ARRAY = 13,
    TYPED_ARRAY = 14,
    OBJECT = 15,
    RAW_OBJECT = 16,
    MAP = 17,
    REF = 18,
}
