/*
 * Supplies the sample classes for the tests of the transfer format, each showing another way to be
 * stored: marked fields, inherited fields, values passed to a constructor, a class that writes
 * itself and one written by a separate serializer. TransferRecords.Register makes them known and
 * has to run before any of them is written or read.
 */
namespace Noxel.Tests.Snapshot;

public enum Mood { CALM, VERY_ANGRY }

/// <summary>
/// Has no alias of its own; its fields are stored as part of Door, after Door's own.
/// </summary>
public class Thing
{
    [TransferField("id")]
    public string? Id { get; set; }

    [TransferField]
    public Vector3 Place { get; set; }
}

[TransferClass("t.door")]
public class Door : Thing
{
    /// <summary>
    /// A private field can be marked too. Its stored name lacks the underscore, and the property
    /// below is left unmarked, so the value is stored once.
    /// </summary>
    [TransferField]
    private int _count;

    public int Count
    {
        get => _count;
        set => _count = value;
    }

    [TransferField]
    public bool Open { get; set; }

    [TransferField]
    public Mood Mood { get; set; }

    [TransferField]
    public List<Mood>? Moods { get; set; }

    [TransferField]
    public Dictionary<string, bool>? Flags { get; set; }

    [TransferField]
    public int[]? Numbers { get; set; }

    [TransferField]
    public Door? Next { get; set; }

    public string NotSaved { get; set; } = "";
}

[TransferClass("t.pair")]
public class Pair
{
    /// <summary>
    /// Names the stored fields whose values go to the parameters, in the same order. First and
    /// Number have no setter, so this is their only way back.
    /// </summary>
    [TransferInit("first", "number")]
    public Pair(Door? first, int number) => (First, Number) = (first, number);

    [TransferField]
    public Door? First { get; }

    [TransferField]
    public Door? Second { get; set; }

    [TransferField]
    public int Number { get; }
}

[TransferClass("t.self")]
public class SelfWritten : ITransferable
{
    public List<object?> Values { get; set; } = [];

    public void ReadInput(MessageInput input) => Values = input.ReadObjectWithConvert<List<object?>>()!;

    public void WriteOutput(MessageOutput output)
    {
        output.WriteObject(Values);
        // ReadInput leaves this number unread. Values after the object come back right only if the
        // reader skips to the object's end.
        output.WriteInt(7);
    }
}

/// <summary>A class that knows nothing of the format, and is written by the serializer below.</summary>
public class Box
{
    public object? Left { get; init; }
    public object? Right { get; init; }
}

public sealed class BoxSerializer : IExternalSerializer
{
    /// <summary>
    /// Initializers run in the order written, so Left is read first, just as WriteOutput writes it.
    /// </summary>
    public object ReadInput(Type type, MessageInput input) => new Box { Left = input.ReadObject(), Right = input.ReadObject() };

    public void WriteOutput(object value, MessageOutput output)
    {
        output.WriteObject(((Box)value).Left);
        output.WriteObject(((Box)value).Right);
    }
}

/// <summary>Registers the classes above once for all tests of the format.</summary>
public static class TransferRecords
{
    /// <summary>
    /// Lazy runs this once even if several test classes ask at the same time. The two engine types
    /// are added only if their alias isn't taken yet.
    /// </summary>
    private static readonly Lazy<bool> _registered = new(() =>
    {
        SerializationContext.ScanAliases();
        SerializationContext.AddExternal<Box>("t.box", new BoxSerializer());
        if (!SerializationContext.HasAlias("u.v3")) SerializationContext.AddExternal<Vector3>("u.v3", new Vector3Serializer());
        if (!SerializationContext.HasAlias("u.qt")) SerializationContext.AddExternal<Quaternion>("u.qt", new QuaternionSerializer());
        return true;
    });

    public static void Register() => _ = _registered.Value;
}
