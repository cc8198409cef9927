/*
 * Parses the font once in the constructor: it finds each table through the directory at the start
 * of the file, takes the line measures from head and hhea, and fills a lookup from character to
 * glyph number out of cmap. Has and Width then only index that lookup and the hmtx table. Numbers
 * stay in font units; Font scales them by UnitsPerEm.
 */
using System.Buffers.Binary;

namespace Engine;

/// <summary>Reads from a TrueType file what text layout needs: which characters the font has, and how wide they are.</summary>
internal sealed class TrueTypeFile
{
    private readonly byte[] _file;
    /// <summary>
    /// Indexed by UTF-16 code; 0 means that the font lacks the character.
    /// </summary>
    private readonly ushort[] _glyphs = new ushort[0x10000];
    private readonly int _widths, _widthCount;

    public TrueTypeFile(byte[] file)
    {
        _file = file;
        var head = Table("head");
        var hhea = Table("hhea");
        UnitsPerEm = U16(head + 18);
        Ascender = (short)U16(hhea + 4);
        Descender = (short)U16(hhea + 6);
        LineGap = (short)U16(hhea + 8);
        _widthCount = U16(hhea + 34);
        _widths = Table("hmtx");
        ReadGlyphs(Table("cmap"));
    }

    public byte[] File => _file;
    public int UnitsPerEm { get; }
    public int Ascender { get; }
    public int Descender { get; }
    public int LineGap { get; }

    public bool Has(char c) => _glyphs[c] != 0;

    /// <summary>
    /// An entry takes 4 bytes, with the width first. Glyphs beyond the last entry share its width,
    /// hence the Min.
    /// </summary>
    public int Width(char c) => U16(_widths + Math.Min(_glyphs[c], _widthCount - 1) * 4);

    private void ReadGlyphs(int cmap)
    {
        // Searches backwards, so of several usable tables the last one listed wins. Only format 4
        // is understood.
        for (var i = U16(cmap + 2) - 1; i >= 0; i--)
        {
            var record = cmap + 4 + i * 8;
            var table = cmap + (int)U32(record + 4);
            if (U16(record) is not (0 or 3) || U16(table) != 4) continue;
            ReadSegments(table);
            return;
        }
        throw new InvalidDataException("The font has no table of letters that can be read.");
    }

    private void ReadSegments(int table)
    {
        var segments = U16(table + 6) / 2;
        var ends = table + 14;
        var starts = ends + segments * 2 + 2;
        var deltas = starts + segments * 2;
        var offsets = deltas + segments * 2;
        for (var i = 0; i < segments; i++)
        {
            int start = U16(starts + i * 2), end = U16(ends + i * 2), offset = U16(offsets + i * 2);
            for (var c = start; c <= end && c != 0xFFFF; c++)
            {
                var glyph = offset == 0 ? c : U16(offsets + i * 2 + offset + (c - start) * 2);
                // The sum wraps at 65536, so large deltas act as negative ones: character 65 with
                // delta 65507 gives glyph 36.
                if (glyph != 0) _glyphs[c] = (ushort)(glyph + U16(deltas + i * 2));
            }
        }
    }

    private int Table(string name)
    {
        for (var i = 0; i < U16(4); i++)
        {
            var record = 12 + i * 16;
            if (_file.AsSpan(record, 4).SequenceEqual(System.Text.Encoding.ASCII.GetBytes(name))) return (int)U32(record + 8);
        }
        throw new InvalidDataException($"The font has no table \"{name}\".");
    }

    private int U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(_file.AsSpan(at));

    private uint U32(int at) => BinaryPrimitives.ReadUInt32BigEndian(_file.AsSpan(at));
}
