namespace Noxel.Util.Component;

/// <summary>A tool for people who build levels: lists the objects on a layer.</summary>
public sealed class LayerFinderComponent : SceneComponent
{
    public List<SceneObject> Objects { get; } = [];

    public void FindLayer(string layerName)
    {
        var layer = Layers.Number(layerName);
        Objects.Clear();
        Objects.AddRange(Object.AllInChildren<Transform>().Select(transform => transform.Object).Where(o => o.Layer == layer));
    }
}
