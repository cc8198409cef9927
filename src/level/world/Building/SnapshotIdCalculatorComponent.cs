namespace Noxel.Util.Component;

/// <summary>
/// For level builders: finds things whose ids are missing or shared, and gives them new ones. In turn:
/// <see cref="UpdatePrefabModelsList"/>, <see cref="ClearDuplicated"/>, <see cref="CalculateSnapshotIds"/>.
/// </summary>
public sealed class SnapshotIdCalculatorComponent : SceneComponent
{
    public List<SceneObject> PrefabModels { get; } = [];

    /// <summary>Those without an id first, then group by group those that share one.</summary>
    public List<SceneObject> DuplicatedOrEmptySnapshotIdPrefabs { get; } = [];

    private List<PrefabModel> Models => Object.AllInChildren<PrefabModel>(inactive: true);

    /// <summary>Ids that are there stay.</summary>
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

    /// <summary>All that share an id lose it: nobody knows whose it was.</summary>
    public void ClearDuplicated()
    {
        foreach (var obj in DuplicatedOrEmptySnapshotIdPrefabs)
            if (obj.InChildren<PrefabModel>() is { } model)
                model.SnapshotId = "";
        UpdatePrefabModelsList();
    }
}
