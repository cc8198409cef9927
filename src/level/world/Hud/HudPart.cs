namespace Noxel.Location;

/// <summary>A panel of the level that can be shown or hidden even before it is loaded.</summary>
public sealed class HudPart
{
    private SceneObject? _object;
    private bool _shown;

    public SceneObject? Object
    {
        get => _object.OrNull();
        set
        {
            _object = value;
            Apply();
        }
    }

    public bool Shown
    {
        get => _shown;
        set
        {
            _shown = value;
            Apply();
        }
    }

    private void Apply()
    {
        if (Object is { } obj) obj.Active = _shown;
    }
}
