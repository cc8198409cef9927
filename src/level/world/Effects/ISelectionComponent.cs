namespace Noxel.Resource.Selection;

/// <summary>Marks a part of an object that the player looks at.</summary>
public interface ISelectionComponent
{
    bool Selected { get; set; }

    /// <summary>The object it belongs to; none belongs to whichever is above it.</summary>
    SceneObject? TargetParent { get; }
}
