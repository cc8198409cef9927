/*
 * Picks the sound name for each step from the variants of the floor. Next needs an entry for the
 * floor, and at least two variants if that floor is to come twice running, or its loop would not
 * end.
 */
using Engine;
using Noxel.Location.Model;

namespace Noxel.Player;

/// <summary>Names of step sounds. The same one never comes twice running.</summary>
public sealed class Footsteps(string folder, IReadOnlyDictionary<FloorKind, (string Name, int Variants)> sounds)
{
    private string _last = "";

    public static Footsteps OfPlayer() => new("Audio/Sound/Footstep", new Dictionary<FloorKind, (string, int)>
    {
        // The empty name gives "Audio/Sound/Footstep1" to "Audio/Sound/Footstep4".
        [FloorKind.PARQUET] = ("", 4),
        [FloorKind.CARPET] = ("Carpet", 2),
        [FloorKind.PLANKS] = ("Plank", 2),
        [FloorKind.TILES] = ("Tile", 3),
        [FloorKind.STONE] = ("Stone", 2),
    });

    public string Next(FloorKind floor)
    {
        var (name, variants) = sounds[floor];
        string step;
        // Draws again until the name differs from the last; with two variants on the same floor
        // they simply alternate.
        do step = folder + name + (Rng.Below(variants) + 1);
        while (step == _last);
        return _last = step;
    }
}
