namespace Engine;

/// <summary>
/// The baked light of a room. Everything below this object whose mesh has places in the lightmap is lit by
/// <see cref="Map"/>; things that move through the room take their light from a grid of probes. Both follow the lamps
/// of this room and of those beside it, so a lamp that flickers or fails takes its bounced light along.
/// </summary>
public class BakedLight : SceneComponent
{
    private Lightmap? _lightmap;
    private BakedFacts? _facts;
    private Light?[] _lamps = [];

    /// <summary>One channel for each group of light, see <see cref="Lightmap"/>.</summary>
    public Texture? Map { get; set; }

    /// <summary>See <see cref="BakedFacts"/>. A channel follows the lamp whose object has the channel's name; a channel without a lamp always shines.</summary>
    public TextAsset? Notes { get; set; }

    internal ProbeGrid? Grid { get; private set; }

    internal override void OnRunning(bool running)
    {
        DrawSystem.Current?.Change(this, running);
        if (!running || _lightmap != null || Map == null || Notes == null) return;
        _facts = BakedFacts.Read(Notes.Text);
        Grid = _facts.Probes is { } probes ? new ProbeGrid(probes) : null;
        var lamps = (Object.Parent ?? Object).AllInChildren<Light>(inactive: true);
        _lamps = [.. _facts.Groups.Select(group => lamps.Find(lamp => lamp.Name == group.Name))];
        foreach (var lamp in _lamps) lamp?.SetBaked();
        LightTree();
    }

    /// <summary>Makes the lightmap and the probes as bright as their lamps are now. Called once a frame.</summary>
    internal void Follow()
    {
        if (_facts == null || _lightmap == null) return;
        for (var i = 0; i < _lamps.Length; i++)
        {
            var power = _facts.Groups[i].Light * (_lamps[i]?.Share ?? 1);
            _lightmap.Groups[i] = power;
            if (Grid != null) Grid.Groups[i] = power;
        }
    }

    /// <summary>Assigns the lightmap to all meshes below this object that have places in it.</summary>
    internal void LightTree()
    {
        if (Map is not { } map) return;
        // When a house is built a second time, its lightmaps are in the list already.
        var index = 0;
        while (index < Lighting.Lightmaps.Count && Lighting.Lightmaps[index].Color != map) index++;
        if (index == Lighting.Lightmaps.Count) Lighting.Lightmaps = [.. Lighting.Lightmaps, new Lightmap(map)];
        _lightmap = Lighting.Lightmaps[index];
        Array.Clear(_lightmap.Groups);
        foreach (var renderer in Object.AllInChildren<Renderer>(inactive: true))
        {
            if (renderer is { LightmapIndex: < 0, Mesh.Uv2.Length: > 0 }) renderer.LightmapIndex = index;
        }
    }
}
