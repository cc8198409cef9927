namespace Noxel.Room;

/// <summary>A wall that can be papered anew.</summary>
public sealed class WallpaperModel : PrefabModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.WALLPAPER;
}

public sealed class WallpaperController : WorldObjectController<WallpaperModel>
{
    [Inject] private ResourceService _resourceService = null!;
    private string _currentMaterialPath = "";

    /// <summary>Empty as long as the wall is as it was built.</summary>
    public string CurrentMaterialPath
    {
        get => _currentMaterialPath;
        set
        {
            _currentMaterialPath = value;
            if (!string.IsNullOrEmpty(value)) _resourceService.LoadResource<Material>(value).Done(material => Paper(value, material));
        }
    }

    public void ChangeWallpaper(string materialPath) => CurrentMaterialPath = materialPath;

    private void Paper(string path, Material material)
    {
        if (Alive && path == _currentMaterialPath) Object.RequireComponent<Renderer>().Material = material;
    }
}
