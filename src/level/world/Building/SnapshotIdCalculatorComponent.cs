namespace Noxel.Util.Component;

/// <summary>
/// A tool for people who build levels: finds things whose ids are missing or not unique, and gives them new ones. Call in this order:
/// <see cref="UpdatePrefabModelsList"/>, <see cref="ClearDuplicated"/>, <see cref="CalculateSnapshotIds"/>.
/// </summary>
public sealed class SnapshotIdCalculatorComponent : SceneComponent
{
    public List<SceneObject> PrefabModels { get; } = [];

    /// <summary>First the things without an id, then those that share an id, side by side.</summary>
    public List<SceneObject> DuplicatedOrEmptySnapshotIdPrefabs { get; } = [];

    private List<PrefabModel> Models => Object.AllInChildren<PrefabModel>(inactive: true);

    /// <summary>Gives an id to each thing that has none.</summary>
    public void CalculateSnapshotIds() => Models.ForEach(model => model.CalculateSnapshotId(ignoreAlreadyCalculated: false));

    public void UpdatePrefabModelsList()
    {
        PrefabModels.Clear();
        DuplicatedOrEmptySnapshotIdPrefabs.Clear();
        var models = Models;
        PrefabModels.AddRange(models.Select(model => model.Object));
        var byId = models.ToLookup(model => model.SnapshotId);
        DuplicatedOrEmptySnapshotIdPrefabs.AddRange(byId[""].Select(model => model.Object));
        DuplicatedOrEmptySnapshotIdPrefabs.AddRange(byId.Where(same => same.Key.Length > 0 && same.Count() > 1).SelectMany(same => same).Select(model => model.Object));
    }

    /// <summary>Removes the id from all things that share it, since there is no telling which of them had it first.</summary>
    public void ClearDuplicated()
    {
        foreach (var obj in DuplicatedOrEmptySnapshotIdPrefabs)
            if (obj.InChildren<PrefabModel>() is { } model)
                model.SnapshotId = "";
        UpdatePrefabModelsList();
    }
}
