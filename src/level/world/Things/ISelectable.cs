namespace Noxel.Location;

/// <summary>A thing that the player can select by looking at it.</summary>
public interface ISelectable
{
    void Select();
    void Deselect();

    /// <summary>Whether the player can reach the thing from this distance.</summary>
    bool IsReachable(float distance);

    float ReactDistance { get; }
    SceneObject Target { get; }
    bool Selected { get; }
}
