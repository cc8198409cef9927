namespace Noxel.Player;

/// <summary>Names of step sounds. The same one never comes twice in a row.</summary>
public sealed class Footsteps(string folder, IReadOnlyDictionary<FloorKind, (string Name, int Variants)> sounds)
{
    private string _last = "";

    public static Footsteps OfPlayer() => new("Audio/Sound/Footstep", new Dictionary<FloorKind, (string, int)>
    {
        [FloorKind.PARQUET] = ("", 4),
        [FloorKind.CARPET] = ("Carpet", 4),
        [FloorKind.PLANKS] = ("Plank", 4),
        [FloorKind.TILES] = ("Tile", 4),
        [FloorKind.STONE] = ("Stone", 4),
    });

    public string Next(FloorKind floor)
    {
        var (name, variants) = sounds[floor];
        string step;
        // Doesn't draw from the game's own random numbers: which sound is played must not change what happens.
        do step = folder + name + (Random.Shared.Next(variants) + 1);
        while (step == _last);
        return _last = step;
    }
}
