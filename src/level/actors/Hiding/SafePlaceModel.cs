namespace Noxel.Player;

/// <summary>A cupboard, a bed or another place to hide. The template says which.</summary>
public sealed class SafePlaceModel : InteractDistanceModel
{
    /// <summary>Where the hidden player stands.</summary>
    public SceneObject PlayerPositionEnter { get; private set; } = null!;

    /// <summary>Where he comes out, and from where he reaches it.</summary>
    public SceneObject PlayerPositionExit { get; private set; } = null!;

    /// <summary>Of the hidden player; 0 leaves him standing.</summary>
    public float HideHeight { get; private set; }

    /// <summary>Where the monster goes to look inside.</summary>
    public SceneObject MonsterInteractPosition { get; private set; } = null!;
}
