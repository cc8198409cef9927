/*
 * Lists the differences between two saved games. Flat turns each game into a table from paths to
 * plain values by walking down through records, maps and lists, and Differences compares the two
 * tables path by path with Same.
 */
using System.Collections;

namespace Noxel.Tests.Level.Snapshot;

/// <summary>Compares saved games value by value, through the members that are written.</summary>
internal static class SavedRecords
{
    /// <summary>What differs, one line a value; things are matched by their ids.</summary>
    public static List<string> Differences(GameSnapshot before, GameSnapshot after, params string[] but)
    {
        var (old, now) = (Flat(before), Flat(after));
        // A path that is missing on one side counts as null, so a missing value and a null one are
        // equal.
        return [.. old.Keys.Union(now.Keys).Order()
            .Where(key => !but.Any(key.EndsWith) && !Same(old.GetValueOrDefault(key), now.GetValueOrDefault(key)))
            .Select(key => $"{key}: {old.GetValueOrDefault(key) ?? "-"} => {now.GetValueOrDefault(key) ?? "-"}")];
    }

    private static Dictionary<string, object?> Flat(GameSnapshot game)
    {
        var values = new Dictionary<string, object?>();
        Add("", game);
        return values;

        void Add(string path, object? value)
        {
            switch (value)
            {
                // Text comes first and maps before lists, as both can also be enumerated and would
                // otherwise be taken apart as lists.
                case string or null: values[path] = value; break;
                case IDictionary map: foreach (var key in map.Keys) Add($"{path}/{key}", map[key]); break;
                case IEnumerable list:
                    var place = 0;
                    foreach (var item in list) Add($"{path}/{(item is ObjectSnapshot thing ? $"{NameOf(thing)} {thing.SnapshotId}" : place++)}", item);
                    break;
                case var record when SerializationContext.HasAlias("sn.mdl.gmSnp") && record.GetType().Namespace!.StartsWith("Noxel.Snapshot"):
                    foreach (var field in SerializationContext.GetDescriptor(record.GetType()).Fields) Add($"{path}/{field.Name}", field.ReadValue(record));
                    break;
                default: values[path] = value; break;
            }
        }
    }

    private static string NameOf(ObjectSnapshot thing) => thing.Name.Split('-')[0];

    private static bool Same(object? a, object? b) => (a, b) switch
    {
        (float x, float y) => MathF.Abs(x - y) < 0.01f,
        (Vector3 x, Vector3 y) => Vector3.Distance(x, y) < 0.01f,
        (Quaternion x, Quaternion y) => MathF.Abs(Quaternion.Dot(x, y)) > 0.9999f,
        _ => Equals(a, b),
    };
}
