/*
 * Changes the material of a wall by its resource path. Setting CurrentMaterialPath, directly or
 * through ChangeWallpaper, stores the path and starts a load, and Paper applies the result.
 */
namespace Noxel.Room;

/// <summary>A wall whose wallpaper the player can change.</summary>
public sealed class WallpaperModel : PrefabModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.WALLPAPER;
}

public sealed class WallpaperController : WorldObjectController<WallpaperModel>
{
    [Inject] private ResourceService _resourceService = null!;
    private string _currentMaterialPath = "";

    /// <summary>Empty while the wall still has its first wallpaper.</summary>
    public string CurrentMaterialPath
    {
        get => _currentMaterialPath;
        set
        {
            _currentMaterialPath = value;
            // An empty path is only stored; the renderer keeps the material it has.
            if (!string.IsNullOrEmpty(value)) _resourceService.LoadResource<Material>(value).Done(material => Paper(value, material));
        }
    }

    public void ChangeWallpaper(string materialPath) => CurrentMaterialPath = materialPath;

    private void Paper(string path, Material material)
    {
        // If path B is set while A is still loading, A's material is dropped when it arrives.
        if (Alive && path == _currentMaterialPath) Object.RequireComponent<Renderer>().Material = material;
    }
}
