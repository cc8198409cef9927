using System.Globalization;

namespace ZelkCommons.Util;

/// <summary>A set of up to 32 values of an enumeration. The game doesn't use this class.</summary>
public sealed class BitFieldEnum<T>
{
    private int _bitField;

    public BitFieldEnum()
    {
        if (!typeof(T).IsEnum) throw new ArgumentException("T must be an enumerated type");
    }

    public int RawValue
    {
        get => _bitField;
        set => _bitField = value;
    }

    public bool IsSet(T index) => (_bitField & Bit(index)) != 0;

    public void SetBit(T index, bool value) => _bitField = value ? _bitField | Bit(index) : _bitField & ~Bit(index);

    private static int Bit(T index) => 1 << Convert.ToInt32(index, CultureInfo.InvariantCulture);
}
