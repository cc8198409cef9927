using System.Security.Cryptography;
using System.Text;

namespace Noxel.Location;

/// <summary>A short text that changes when things are added to the house or removed from it, or when their kind changes.</summary>
public static class HouseVersion
{
    public static string Of(SceneObject house)
    {
        var things = house.AllInChildren<PrefabModel>(inactive: true)
            .Select(model => $"{PlacedIds.Of(model)}:{(int)model.ObjectType}")
            .Order(StringComparer.Ordinal);
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', things))))[..16];
    }
}
