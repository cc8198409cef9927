/*
 * Prints a table of volume, side and dullness for three sounds at four distances, each heard in
 * the same room, behind a wall and from the floor above. Print sets up a listener and two slabs,
 * moves the slabs in and out of the way, and lets its local function Line play a sound for one
 * frame and read from the recorder what was heard.
 */
namespace Mix;

/// <summary>What the mixer plays of the monster and of doors, from far to near: in the open, behind a wall, and from the floor above.</summary>
internal static class Distances
{
    private const int Geometry = 12;
    private const float Ears = 1.6f, NextFloor = 3.3f;

    /// <summary>As the game turns steps from another floor down.</summary>
    private const float StepsOfOtherFloor = 0.6f;

    /// <summary>
    /// Part names the child whose source plays; null means the one on the template's root.
    /// ClipAbove is played from the upper floor.
    /// </summary>
    private static readonly (string What, string Template, string? Part, string Clip, string ClipAbove)[] Sounds =
    [
        ("steps", "World/Monster/pfMonster", null, "MonsterStep1", "MonsterStepAbove1"),
        ("breath", "World/Monster/pfMonster", "Sight", "MonsterPant", "MonsterPant"),
        ("door", "World/Door/pfDoor", null, "DoorOpen", "DoorOpen"),
    ];

    public static void Print(EngineHost host, Recorder recorder)
    {
        new SceneObject("Ears").Add<SoundListener>().Transform.Position = new Vector3(0, Ears, 0);
        // Out of the way until it is needed.
        var (wall, ceiling) = (Slab(new Vector3(0.2f, 3, 40)), Slab(new Vector3(60, 0.2f, 60)));
        Console.WriteLine("sound   metres  where        volume   side  dull");
        foreach (var sound in Sounds)
        {
            foreach (var metres in new[] { 20f, 10, 5, 2 })
            {
                Line(sound.Clip, "same room", height: 0);
                // The slab is 0.2 thick and so fills x from 0.9 to 1.1. Even at 2 metres the
                // source stands at x = 1.41, beyond it, while the ears are at 0.
                wall.Transform.Position = new Vector3(1, 1.5f, 0);
                Line(sound.Clip, "next room", height: 0);
                wall.Transform.Position = new Vector3(0, -90, 0);
                // Centred at 3.1, the slab reaches from 3.0 to 3.2, between the ears at 1.6 and
                // the thing at 3.3.
                ceiling.Transform.Position = new Vector3(0, NextFloor - 0.2f, 0);
                Line(sound.ClipAbove, "floor above", NextFloor);
                ceiling.Transform.Position = new Vector3(0, -99, 0);

                void Line(string clip, string where, float height)
                {
                    // A fresh thing for each line, destroyed after it, so that no earlier source
                    // sounds in the next measurement.
                    var thing = Assets.Get<Template>("Embeded/" + sound.Template)!.Create();
                    // Ahead to the right.
                    thing.Transform.Position = new Vector3(metres * 0.7071f, height, metres * 0.7071f);
                    var source = thing.AllInChildren<SoundSource>().First(source => source.Name == (sound.Part ?? thing.Name));
                    if (height > 0 && sound.What == "steps") source.Volume = StepsOfOtherFloor;
                    source.PlayOnce(Assets.Get<AudioClip>("Embeded/Audio/Sound/" + clip)!);
                    host.Frame(0.02);
                    // If nothing of this group was heard, the line shows zeros.
                    var heard = recorder.Loudest(Score.GroupOf(clip)) ?? default;
                    Console.WriteLine(FormattableString.Invariant($"{sound.What,-7} {metres,6}  {where,-12} {heard.Volume,6:0.00} {heard.Pan,6:0.00} {heard.Muffled,5:0.00}"));
                    EngineObject.DestroyNow(thing);
                    host.Frame(0.02);
                    recorder.Write(5);
                }
            }
        }
    }

    private static SceneObject Slab(Vector3 size)
    {
        var slab = new SceneObject("Slab") { Layer = Geometry };
        slab.Add<BoxCollider>().Size = size;
        slab.Transform.Position = new Vector3(0, -90, 0);
        return slab;
    }
}
