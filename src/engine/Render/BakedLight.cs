using System.Numerics;

namespace Engine;

/// <summary>
/// The baked light of a room. Everything below this object whose mesh has places in the lightmap is lit by
/// <see cref="Map"/>; things that move through the room take their light from a grid of probes. Both follow the lamps
/// of <see cref="Groups"/>, so a lamp that flickers or fails takes its bounced light along.
/// </summary>
public class BakedLight : SceneComponent
{
    private Lightmap? _lightmap;

    /// <summary>One channel for each group, see <see cref="Lightmap"/>.</summary>
    public Texture? Map { get; set; }

    /// <summary>Up to four, in the order of the picture's channels: red, green, blue, opacity.</summary>
    public List<LightGroup> Groups { get; set; } = [];

    /// <summary>The light at points in the room, see <see cref="ProbeGrid"/>.</summary>
    public Texture? Probes { get; set; }

    /// <summary>The first and the last point of the grid in this object's space, and the number of points along x, y and z.</summary>
    public Vector3 ProbesFrom { get; set; }
    public Vector3 ProbesTo { get; set; }
    public Vector3 ProbesCount { get; set; }

    internal ProbeGrid? Grid { get; private set; }

    internal override void OnRunning(bool running)
    {
        DrawSystem.Current?.Change(this, running);
        if (!running) return;
        foreach (var group in Groups)
        {
            foreach (var lamp in group.Lamps) lamp.SetBaked();
        }
        if (Map != null && _lightmap == null) LightTree(Map);
        if (Probes != null) Grid ??= new ProbeGrid(Probes, ProbesFrom, ProbesTo, ProbesCount);
    }

    /// <summary>Lets the lightmap and the probes follow their lamps; once a frame.</summary>
    internal void Follow()
    {
        for (var i = 0; i < Groups.Count && i < 4; i++)
        {
            var power = Groups[i].Power;
            if (_lightmap != null) _lightmap.Groups[i] = power;
            if (Grid != null) Grid.Groups[i] = power;
        }
    }

    private void LightTree(Texture map)
    {
        _lightmap = new Lightmap(map);
        Array.Clear(_lightmap.Groups);
        var index = Lighting.Lightmaps.Count;
        Lighting.Lightmaps = [.. Lighting.Lightmaps, _lightmap];
        foreach (var renderer in Object.AllInChildren<Renderer>(inactive: true))
        {
            if (renderer is { LightmapIndex: < 0, Mesh.Uv2.Length: > 0 }) renderer.LightmapIndex = index;
        }
    }
}
