namespace Engine;

/// <summary>A box that only meshes are made from: no ray and no body meets it.</summary>
public class NavShape : SceneComponent
{
    public Vector3 Size { get; set; } = Vector3.One;
    public Vector3 Center { get; set; }

    /// <summary>Marks the top of the box; empty takes the area of the surface.</summary>
    public string Area { get; set; } = "";

    internal override void OnRunning(bool running)
    {
        if (running) NavigationSystem.Current?.Shapes.Add(this);
        else NavigationSystem.Current?.Shapes.Remove(this);
    }
}
