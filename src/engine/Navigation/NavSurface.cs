namespace Engine;

/// <summary>Makes the mesh of one kind of agent from all solid colliders and shapes of some layers.</summary>
public class NavSurface : SceneComponent
{
    /// <summary>Empty for the first kind of walker.</summary>
    public string Agent { get; set; } = "";
    public int LayerMask { get; set; } = -1;

    /// <summary>The area of all floor that no shape marks otherwise.</summary>
    public string Area { get; set; } = "Walkable";

    /// <summary>Builds the mesh from the level as it stands now. Agents on the old mesh go on on the new one.</summary>
    public void Build() => NavigationSystem.Current?.Build([this]);

    internal override void OnRunning(bool running)
    {
        if (running) NavigationSystem.Current?.Surfaces.Add(this);
        else NavigationSystem.Current?.Surfaces.Remove(this);
    }

    internal override void OnGone() => NavigationSystem.Current?.Forget(this);
}
