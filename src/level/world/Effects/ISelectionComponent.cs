namespace Noxel.Resource.Selection;

/// <summary>Highlights a part of an object while the player looks at the object.</summary>
public interface ISelectionComponent
{
    bool Selected { get; set; }

    /// <summary>The object whose selection highlights this part. If null, any object above it does.</summary>
    SceneObject? TargetParent { get; }
}
