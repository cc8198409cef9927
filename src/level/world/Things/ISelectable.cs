namespace Noxel.Location;

/// <summary>Something under the cross-hair that the player can do something with.</summary>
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
