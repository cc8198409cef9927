using System.Globalization;
using System.Text;

namespace Noxel.Location;

/// <summary>
/// Ids of the things that stand in the house from the start. They are made from the things' names, so that they are the same in every run:
/// saved games find the things by them.
/// </summary>
public static class PlacedIds
{
    private const ulong FnvOffset = 14695981039346656037;
    private const ulong FnvPrime = 1099511628211;

    /// <summary>To be called before the things get their controllers, since controllers change the names.</summary>
    public static void Fill(IEnumerable<PrefabModel> models)
    {
        foreach (var model in models)
            if (model.SnapshotId.Length == 0)
                model.SnapshotId = Of(model);
    }

    /// <summary>A number as text, calculated from the names of the thing and of all things that it is part of.</summary>
    public static string Of(PrefabModel model)
    {
        if (model.SnapshotId.Length > 0) return model.SnapshotId;
        var hash = FnvOffset;
        for (var obj = model.Object; obj is not null; obj = obj.Parent)
        {
            if (obj.Get<PrefabModel>() is null) continue;
            foreach (var part in Encoding.UTF8.GetBytes(obj.Name + "/")) hash = (hash ^ part) * FnvPrime;
        }
        return (hash >> 1).ToString(CultureInfo.InvariantCulture);
    }
}
