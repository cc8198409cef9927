/*
 * Pins down the binary transfer format byte by byte, then checks how the reader copes with
 * unknown, broken and random input. Write and Read turn a value into hexadecimal text and back
 * without the zeros that TransferObjectSerializer adds at the end. Objects are numbered from 0 as
 * they are first met, and a repeated one is stored as 12 and its number, which several tests rely
 * on. The records they use are declared beside the tests and must be registered first.
 */
using Vantor.Qor.Client.Util;

namespace Noxel.Tests.Snapshot;

public class TransferFormatTests
{
    /// <summary>
    /// The test framework makes a new instance for each test, so this runs before each one; after
    /// the first time it costs nothing.
    /// </summary>
    public TransferFormatTests() => TransferRecords.Register();

    /// <summary>
    /// The first byte tells the kind and numbers follow with the high byte first: 300 is 06 and
    /// 012c. Strings have a two-byte length that counts UTF-8 bytes, so "é" has length 2. Dates are
    /// milliseconds since 1970, one second being 03e8. Lists whose elements share one kind byte use
    /// 0e and store it once, others use 0d; false and true are different kinds, 02 and 03, so a
    /// list of both is 0d. The vector is 10, its alias, the byte count 0c and three floats.
    /// </summary>
    public static TheoryData<object?, string> Values => new()
    {
        { null, "01" },
        { false, "02" },
        { true, "03" },
        { (byte)200, "04c8" },
        { 'A', "050041" },
        { (short)300, "06012c" },
        { -2, "07fffffffe" },
        { 1L << 40, "080000010000000000" },
        { -2.5f, "09c0200000" },
        { 0.1, "0a3fb999999999999a" },
        { "", "0b0000" },
        { "é", "0b0002c3a9" },
        { new DateTime(1970, 1, 1, 0, 0, 1, DateTimeKind.Utc), "0c00000000000003e8" },
        { new List<object?>(), "0d00000000" },
        { new List<object?> { 5 }, "0e000000010700000005" },
        { new List<object?> { 1, null }, "0d00000002070000000101" },
        { new List<object?> { true, false }, "0d000000020302" },
        { new List<object?> { "a", "b" }, "0e000000020b00016100" + "0162" },
        { new List<object?> { 1, "a" }, "0d0000000207000000010b000161" },
        { new Dictionary<string, object?> { ["a"] = true }, "110000000100016103" },
        { new Vector3(1, 0, -1), "100004752e7633" + "0000000c" + "3f80000000000000bf800000" },
    };

    [Theory]
    [MemberData(nameof(Values))]
    public void Each_kind_of_value_has_its_bytes_and_comes_back(object? value, string hex)
    {
        Assert.Equal(hex, Write(value));
        var read = Read(hex);
        // Equality of DateTime ignores the Kind, so a local time read back would differ from the
        // UTC one without the conversion.
        if (value is DateTime time) Assert.Equal(time, ((DateTime)read!).ToUniversalTime());
        else Assert.Equal(value, read);
    }

    [Fact]
    public void A_record_writes_its_own_fields_first_and_reads_back_whole()
    {
        var door = new Door
        {
            Id = "d1", Place = new Vector3(1, 2, 3), Count = 4, Open = true, Mood = Mood.VERY_ANGRY, Moods = [Mood.CALM, Mood.VERY_ANGRY],
            Flags = new() { ["key"] = true }, Numbers = [1, 2], NotSaved = "x", Next = new Door { Id = "d2", Moods = [] },
        };
        var bytes = TransferObjectSerializer.SerializeObject(door);

        // After 0f and the alias comes the number of fields: 9, seven of Door and two inherited
        // from Thing. The field _count is stored as "count", and the enumeration as its name, not
        // its number. Only the start is compared, because zeros fill the bytes up to 8192.
        Assert.StartsWith("0f0006742e646f6f7200090005636f756e74" + "0700000004" + "00046f70656e" + "03" + "00046d6f6f64" + "0b000a564552595f414e475259",
            Convert.ToHexStringLower(bytes));
        var read = TransferObjectSerializer.DeserializeObject<Door>(bytes)!;
        // NotSaved was "x" when written and comes back as the class's own default, since it isn't
        // marked as a field.
        Assert.Equivalent(new { door.Id, door.Place, door.Count, door.Open, door.Mood, door.Moods, door.Flags, door.Numbers, NotSaved = "" }, read);
        Assert.Equal("d2", read.Next!.Id);
        // An empty list stays empty and a missing one stays null; the format keeps the two apart.
        Assert.Empty(read.Next.Moods!);
        Assert.Null(read.Next.Flags);
    }

    [Fact]
    public void A_shared_record_is_written_once()
    {
        var door = new Door { Id = "d" };
        var pair = TransferObjectSerializer.DeserializeObject<Pair>(TransferObjectSerializer.SerializeObject(new Pair(door, 3)))!;
        Assert.Equal(("d", 3), (pair.First!.Id, pair.Number));

        var list = (List<object?>)Read(Write(new List<object?> { door, door, new List<object?> { door } }))!;
        Assert.Same(list[0], list[1]);
        Assert.Same(list[0], ((List<object?>)list[2]!)[0]);
        // The outer list has number 0 and the door 1, so its second and third mention are both
        // 1200000001, even inside another list.
        Assert.EndsWith("1200000001" + "0d00000001" + "1200000001", Write(new List<object?> { door, door, new List<object?> { door } }));
    }

    [Fact]
    public void Unknown_records_and_fields_are_skipped()
    {
        // An unknown record, an unknown raw object, and a reference to a list that was numbered after them.
        var hex = "0d00000004" + "0f000178" + "0001" + "000161" + "0e000000010700000005" + "1000017900000002ffff" + "0d0000000103" + "1200000004";
        // The outer list is 0, the unknown record 1, the list in its field 2, the raw object 3 and
        // the list after it 4. The reference to 4 is right only if skipped values are counted too.
        var list = (List<object?>)Read(hex)!;
        Assert.Null(list[0]);
        Assert.Null(list[1]);
        Assert.Same(list[2], list[3]);

        // The bytes have a field that the class lacks, and lack most fields of the class.
        var door = (Door)Read("0f0006742e646f6f7200020003616765" + "0e000000010700000005" + "0005636f756e740700000002")!;
        // The unknown field "age" holds a list that must be read past before "count" can be found.
        Assert.Equal(2, door.Count);
    }

    [Fact]
    public void An_object_that_writes_itself_numbers_its_values_separately()
    {
        // The list "own" is met inside the self-written object and again in the Box. If numbers
        // from inside leaked out, the later references would lead to the wrong list or to none.
        var (own, later) = (new List<object?> { null }, new List<object?> { true });
        var value = new List<object?> { new SelfWritten { Values = [own, own] }, later, later, new Box { Left = own, Right = own } };
        var read = (List<object?>)Read(Write(value))!;
        var values = ((SelfWritten)read[0]!).Values;
        Assert.Same(values[0], values[1]);
        Assert.Same(read[1], read[2]);
        var box = (Box)read[3]!;
        Assert.Equal(own, box.Left);
        Assert.Same(box.Left, box.Right);
    }

    [Fact]
    public void Saved_bytes_grow_in_whole_multiples_of_8192()
    {
        // A string takes 3 bytes besides its text, so 8189 letters just fill 8192 and one more
        // needs a second block. Filling 16384 exactly already takes a third, so the size isn't
        // simply the used length rounded up.
        Assert.Equal(8192, TransferObjectSerializer.SerializeObject("x").Length);
        Assert.Equal(8192, TransferObjectSerializer.SerializeObject(new string('x', 8189)).Length);
        Assert.Equal(16384, TransferObjectSerializer.SerializeObject(new string('x', 8190)).Length);
        Assert.Equal(24576, TransferObjectSerializer.SerializeObject(new string('x', 16381)).Length);
    }

    /// <summary>
    /// Counts are checked against the bytes left before anything is built, so a huge count fails at
    /// once. The -1 is interpolated so that its minus sign follows the current culture, as in the
    /// reader's message. The last input is 451 bytes: a list with one null, then eight lists that
    /// each refer ten times to the one before, which would unfold to 100,000,000 values.
    /// </summary>
    public static TheoryData<string, string> Broken => new()
    {
        { "00", "unsupported dataType: 0" },
        { "13", "unsupported dataType: 19" },
        { "1200000001", "refId not found: 1" },
        { "12ffffffff", $"refId not found: {-1}" },
        { "0d7fffffff", "2147483647 elements can't be in the 0 bytes left" },
        { "0dffffffff01", $"{-1} elements can't be in the 1 bytes left" },
        { "10000179ffffff00", "failed to skip unknown obj, alias: y" },
        { "0f0006742e646f6f7200010005636f756e7403", "failed to deserialize Noxel.Tests.Snapshot.Door, alias: t.door" },
        { string.Concat(Enumerable.Repeat("0d00000001", 300)) + "01", "values are nested more than 256 levels deep" },
        { "0d00000009" + "0d0000000101" + string.Concat(Enumerable.Range(1, 8).Select(n => "0d0000000a" + string.Concat(Enumerable.Repeat($"12{n:x8}", 10)))), "references repeat too many values" },
    };

    [Theory]
    [MemberData(nameof(Broken))]
    public void Broken_bytes_end_in_a_clear_error(string hex, string text) =>
        Assert.Equal(text, Assert.ThrowsAny<Exception>(() => Read(hex)).Message);

    [Fact]
    public void What_cannot_be_written_is_refused()
    {
        Assert.Contains("alias not found", Assert.Throws<ArgumentException>(() => Write(new object())).Message);
        // The length of a string has two bytes, so 65535 is the longest.
        Assert.Contains("too long", Assert.Throws<ArgumentException>(() => Write(new string('x', 65536))).Message);
        // A buffer made from an existing array is for reading only.
        Assert.Contains("readOnly", Assert.Throws<InvalidOperationException>(() => new ByteBuffer(new byte[4]).WriteByte(1)).Message);
        var loop = new List<object?>();
        loop.Add(loop);
        // A list seen twice side by side becomes a reference, but one that contains itself is
        // refused.
        Assert.Throws<ArgumentException>(() => Write(loop));
    }

    /// <summary>Whatever the bytes hold, the reader soon gives a value or an ordinary error, and doesn't use much memory.</summary>
    [Fact]
    public void A_million_damaged_inputs_do_no_harm()
    {
        var sound = TransferObjectSerializer.SerializeObject(new Pair(new Door
        {
            Id = "d", Moods = [Mood.CALM], Flags = new() { ["k"] = true }, Numbers = [1, 2, 3], Next = new Door(),
        }, 3));
        // Cuts off the zeros that fill up the block. Otherwise nearly all damage would land in
        // them and test nothing.
        sound = sound[..(Array.FindLastIndex(sound, b => b != 0) + 1)];
        // The part number is the seed, so a failing input can be made again. 64 parts of 15,625
        // inputs give the million.
        Parallel.For(0, 64, part =>
        {
            var random = new Random(part);
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 1_000_000 / 64; i++)
            {
                // Even turns damage a copy of sound bytes, which gets deep into the reader; odd
                // turns use 1 to 63 random bytes.
                var bytes = i % 2 == 0 ? (byte[])sound.Clone() : new byte[random.Next(1, 64)];
                if (i % 2 == 1) random.NextBytes(bytes);
                // Changes one to three bytes. Values from 1 to 18 are the known kinds, so they
                // lead the reader further than arbitrary bytes, which would mostly be refused at
                // once.
                for (var damage = random.Next(1, 4); damage > 0; damage--)
                    bytes[random.Next(bytes.Length)] = (byte)(i % 2 == 0 && random.Next(2) == 0 ? random.Next(256) : random.Next(1, 19));
                // Only these errors count as ordinary. Any other kind, such as a null reference or
                // lack of memory, escapes and fails the test.
                try
                {
                    new MessageInput(new ByteBuffer(bytes)).ReadObjectWithConvert(typeof(Pair));
                }
                catch (Exception error) when (error is ArgumentException or IOException or IndexOutOfRangeException or InvalidCastException)
                {
                }
            }
            // The limit is for one part: 65,536,000,000 bytes over 15,625 inputs, or 4 MiB for an
            // input on average. The counter belongs to the thread, and the loop stays on one.
            Assert.True(GC.GetAllocatedBytesForCurrentThread() - before < 1_000_000L * 64 * 1024);
        });
    }

    private static string Write(object? value)
    {
        var buffer = new ByteBuffer();
        new MessageOutput(buffer).WriteObject(value);
        return buffer.ToString();
    }

    private static object? Read(string hex) => new MessageInput(new ByteBuffer(hex.HexToByteArray())).ReadObject();

    [Fact]
    public async Task After_the_preparation_the_first_use_of_a_class_is_cheap()
    {
        await TransferObjectSerializer.Prepare();
        // Read after the await, because the test may go on with another thread there and the count
        // is kept per thread.
        var before = GC.GetAllocatedBytesForCurrentThread();
        SerializationContext.GetDescriptor(typeof(Prepared));
        // Less than 1000 bytes means that the members were not read by reflection again.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 999);
    }

    /// <summary>Used by no other test, so that only the preparation can have read its members.</summary>
    [TransferClass("t.prepared")]
    private sealed class Prepared
    {
        [TransferField]
        public int Number { get; set; }
    }
}
