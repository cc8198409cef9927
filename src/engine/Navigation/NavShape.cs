namespace Engine;

/// <summary>A box that is solid for navigation meshes only: rays and bodies go through it.</summary>
public class NavShape : SceneComponent
{
    public Vector3 Size { get; set; } = Vector3.One;
    public Vector3 Center { get; set; }

    /// <summary>The area of the floor on top of the box. Empty for that of the surface.</summary>
    public string Area { get; set; } = "";

    internal override void OnRunning(bool running)
    {
        if (running) NavigationSystem.Current?.Shapes.Add(this);
        else NavigationSystem.Current?.Shapes.Remove(this);
    }
}
