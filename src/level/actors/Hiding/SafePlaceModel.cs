namespace Noxel.Player;

/// <summary>A cupboard, a bed or another place to hide. The template says which.</summary>
public sealed class SafePlaceModel : InteractDistanceModel
{
    /// <summary>Where the hidden player stands.</summary>
    public SceneObject PlayerPositionEnter { get; private set; } = null!;

    /// <summary>Where the player comes out, and from where he can climb in.</summary>
    public SceneObject PlayerPositionExit { get; private set; } = null!;

    /// <summary>How tall the hidden player is, in metres; 0 leaves him standing.</summary>
    public float HideHeight { get; private set; }

    /// <summary>Where the monster goes to look inside.</summary>
    public SceneObject MonsterInteractPosition { get; private set; } = null!;
}
