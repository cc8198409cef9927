/*
 * Checks that saved games keep their written form, by comparing what is written now with Base64
 * text in records.txt and in the tests. Sample fills a record with fixed values from Value,
 * Written turns it into Base64, and the first test compares this with the stored line. Other tests
 * read old or altered bytes and look at what becomes of missing members, unknown aliases and
 * members that a class doesn't read. The last test uses no bytes: it looks for world objects that
 * ObjectSnapshotMapper can't map.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using Vantor.Qor.Client.Util;

namespace Noxel.Tests.Level.Snapshot;

/// <summary>
/// Saved games of players lie on servers in this form. The file holds a record of each class as it has always been written: a
/// change that breaks a line loses their games.
/// </summary>
public sealed class RecordBytesTests
{
    /// <summary>
    /// xUnit makes a new instance for each test, so the aliases are registered before a test asks
    /// for one.
    /// </summary>
    public RecordBytesTests() => SnapshotRecords.Register();

    [Fact]
    public void Each_record_is_written_and_read_as_ever()
    {
        // A line is an alias, a space and the Base64 text of the sample. An alias that stands
        // twice makes ToDictionary throw.
        var known = File.ReadLines(Path.Combine(Here(), "records.txt")).Select(line => line.Split(' ')).ToDictionary(line => line[0], line => line[1]);
        foreach (var (alias, written) in known)
        {
            var type = SerializationContext.GetTypeByAlias(alias);
            Assert.True(type != null, $"No class reads {alias} any more");
            Assert.Equal(written, Written(Sample(type)));
            // Reading the stored bytes and writing them again must give the same text, so a value
            // that gets lost on reading shows up here.
            Assert.Equal(written, Written(TransferObjectSerializer.DeserializeObject(type, Convert.FromBase64String(written))!));
        }
        var all = typeof(GameSnapshot).Assembly.GetTypes().Select(type => type.GetCustomAttribute<TransferClass>()?.Alias).OfType<string>();
        // Both sides are sorted and compared whole, so a new class without a line in records.txt
        // fails too.
        Assert.Equal(known.Keys.Order(), all.Order());
    }

    /// <summary>These records were written before saved games had lost days and hunts.</summary>
    [Fact]
    public void A_member_that_an_old_record_lacks_gets_its_default()
    {
        const string written = "DwAPc24ubWRsLmdtU2VzU25wAA8AB3BsTHZDbnQHAAAAAQAIbVBsTHZDbnQHAAAAAgAJcGxCbkx2Q250BwAAAAMACm1QbEJuTHZDbnQHAAAABAALc2VzU3B3U2NTbnABAANwcmYLAANwcmYAA2x2bAsACU5JR0hUTUFSRQAEb3Bucw4AAAACCwAIT05FX0xJRkUAClRSQVBfS0lMTFMACHBsU2VzU25wAQAIbW5TZXNTbnABAAdzaHdDdXRzAwAFc3ZSYXQDAAZsZ2h0SHMDAAZzZXNEdXIHAAAADgAGaXRyRHVyBwAAAA8=";
        var session = TransferObjectSerializer.DeserializeObject<GameSessionSnapshot>(Convert.FromBase64String(written))!;
        // The two durations come from the record and show that it was really read, while DayLost
        // falls back to false.
        Assert.Equal((14, 15, false), (session.SessionDuration, session.IterationDuration, session.DayLost));

        const string quiet = "DwAMc24ubWRsLm1uU25wAA0ACWxja1J0Q250cgcAAAABAApsY2tNdnRDbnRyBwAAAAIABHN0bmQDAA1leHByU3RydFN0blRtCUCQAAAABHNuSWQLAARzbklkAARuYW1lCwAEbmFtZQAFcHJmSWQLAAVwcmZJZAADcG9zEAAEdS52MwAAAAxBAAAAAAAAAL+AAAAAA3JvdBAABHUucXQAAAAQAAAAAAAAAABBEAAAP4AAAAALcGFyR21PYk5hbWULAAtwYXJHbU9iTmFtZQAIcGFyU25wSWQLAAhwYXJTbnBJZAAHaW50ck9iagIAEG5vdEludHJQcm50U25wSWQLAAA=";
        var monster = TransferObjectSerializer.DeserializeObject<MonsterSnapshot>(Convert.FromBase64String(quiet))!;
        Assert.Equal((1, false), (monster.LockRotationCounter, monster.Hunts));
    }

    [Fact]
    public void A_record_of_an_unknown_class_is_left_out_and_the_others_are_read()
    {
        var house = new HouseSnapshot { ObjectSnapshots = [new DoorSnapshot { SnapshotId = "door" }, new BellSnapshot { SnapshotId = "bell" }] };
        var bytes = TransferObjectSerializer.SerializeObject(house);
        var alias = bytes.AsSpan().IndexOf("sn.mdl.drSnp"u8);
        // Only one letter of the alias changes, so the lengths stay right and nothing but the name
        // becomes unknown.
        bytes[alias] = (byte)'x';
        Assert.Equal("bell", Assert.Single(TransferObjectSerializer.DeserializeObject<HouseSnapshot>(bytes)!.ObjectSnapshots).SnapshotId);
    }

    [Fact]
    public void A_kind_that_is_never_part_of_another_thing_is_not_read_as_one()
    {
        var bytes = TransferObjectSerializer.SerializeObject(new StateSnapshot { InternalObject = true, NotInternalParentSnapshotId = "box" });
        var part = TransferObjectSerializer.DeserializeObject<StateSnapshot>(bytes)!;
        Assert.Equal((true, "box"), (part.InternalObject, part.NotInternalParentSnapshotId));
        "sn.mdl.drSnp"u8.CopyTo(bytes.AsSpan(bytes.AsSpan().IndexOf("sn.mdl.stSnp"u8)));
        // Both aliases are twelve bytes long, so the swap above leaves the rest of the record in
        // its place.
        var door = TransferObjectSerializer.DeserializeObject<DoorSnapshot>(bytes)!;
        Assert.Equal((false, ""), (door.InternalObject, door.NotInternalParentSnapshotId));
    }

    /// <summary>A new kind of thing must be added to ObjectSnapshotRows. Otherwise it isn't saved, and is as in a new house after each resume.</summary>
    [Fact]
    public void Each_thing_of_the_house_has_its_record()
    {
        // These are made anew with each house, or are saved by the feature to which they belong.
        Type[] alike =
        [
            typeof(ChristmasBallToolController), typeof(ChristmasTreeController), typeof(GroundToolObjectController), typeof(BulletController), typeof(StormController),
            typeof(SecurityCameraScreenController), typeof(SoundTriggerController), typeof(TriggerController), typeof(DarkPlaceController), typeof(WaypointController),
        ];
        var mapper = new ObjectSnapshotMapper();
        // The instances are made without running a constructor, so HasMapper has to decide while
        // their fields are still null or zero. Except compares exact types: a class derived from a
        // listed one still needs a row.
        var forgotten = new[] { typeof(IWorldObject), typeof(ChristmasTreeController) }.SelectMany(one => one.Assembly.GetTypes())
            .Where(type => type is { IsAbstract: false } && type.IsAssignableTo(typeof(IWorldObject)))
            .Except(alike).Where(type => !mapper.HasMapper((IWorldObject)RuntimeHelpers.GetUninitializedObject(type)));
        Assert.True(!forgotten.Any(), "No row in ObjectSnapshotRows: " + string.Join(", ", forgotten.Select(type => type.Name)));
    }

    /// <summary>
    /// The compiler puts in the path of this source file, so records.txt is read from beside the
    /// source and not from the build output.
    /// </summary>
    private static string Here([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;

    private static string Written(object record)
    {
        var buffer = new ByteBuffer();
        new MessageOutput(buffer).WriteObjectWithConvert(record);
        return Convert.ToBase64String(buffer.ToArray());
    }

    /// <summary>A record in which each member has another value than its default.</summary>
    private static object Sample(Type type)
    {
        var record = Activator.CreateInstance(type)!;
        var number = 0;
        // The number goes up with each field, whatever its type: an int in third place gets 3, a
        // float there 3.5. Moving a field therefore changes the sample.
        foreach (var field in SerializationContext.GetDescriptor(type).Fields) field.WriteValue(record, Value(field.Name, field.ReadValue(record), ++number));
        return record;
    }

    /// <summary>
    /// The first arm that fits wins, so names go before types. A member that is null by default and
    /// not caught by name gets its own name as text, so a null member of another type needs an arm
    /// of its own above. A value of a type without an arm stays as it is.
    /// </summary>
    private static object? Value(string name, object? value, int number) => (name, value) switch
    {
        ("sesSpwScSnp" or "plSesSnp" or "mnSesSnp" or "gmSesSnp" or "sgstSnp" or "hsSnp", _) => null,
        ("opns", _) => new List<LevelOption> { LevelOption.ONE_LIFE, LevelOption.TRAP_KILLS },
        ("ttrDds", _) => new List<TutorialDeed> { TutorialDeed.WALKED, TutorialDeed.CROUCHED },
        (_, LevelDifficulty) => LevelDifficulty.NIGHTMARE,
        (_, bool) => true,
        (_, int) => number,
        (_, float) => number + 0.5f,
        (_, Vector3) => new Vector3(number, 0, -1),
        (_, Quaternion) => new Quaternion(0, 0, number, 1),
        (_, List<float>) => new List<float> { 1, 2.5f },
        (_, List<int>) => new List<int> { 1, 2 },
        (_, List<string>) => new List<string> { "a", "b" },
        (_, Dictionary<string, bool>) => new Dictionary<string, bool> { ["a"] = true, ["b"] = false },
        (_, List<ObjectSnapshot>) => new List<ObjectSnapshot> { new DoorSnapshot { Opened = true }, new StateSnapshot { State = "on" } },
        (_, string or null) => name,
        _ => value,
    };
}
