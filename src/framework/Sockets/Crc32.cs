/*
 * Computes reflected CRC-32 sums one byte at a time, from a table of 256 entries that the caller
 * gets once and passes in with each call.
 */
namespace Vantor.Qor.Client.Util;

public static class Crc32
{
    private const uint Polynomial = 0xEDB88320;
    private static readonly uint[] _standard = Build(Polynomial);

    /// <summary>
    /// The table of the usual polynomial is one shared array, so callers must not write to it.
    /// </summary>
    public static uint[] InitializeTable(uint polynomial) => polynomial == Polynomial ? _standard : Build(polynomial);

    /// <summary>Without the final inversion, so that a sum can go on over several pieces.</summary>
    public static uint CalculateHash(uint[] table, uint seed, byte[] bytes, int start, int count)
    {
        var hash = seed;
        // Shifts bind tighter than ^, so this is (hash >> 8) ^ table[...]; the cast keeps the low
        // byte as the index.
        foreach (var b in bytes.AsSpan(start, count)) hash = hash >> 8 ^ table[(byte)(hash ^ b)];
        return hash;
    }

    private static uint[] Build(uint polynomial)
    {
        var table = new uint[256];
        for (uint i = 0; i < 256; i++)
        {
            var entry = i;
            for (var bit = 0; bit < 8; bit++) entry = (entry & 1) == 1 ? entry >> 1 ^ polynomial : entry >> 1;
            table[i] = entry;
        }
        return table;
    }
}
