namespace Engine;

/// <summary>Holds the profile that changes the camera's picture.</summary>
public class PostVolume : SceneComponent
{
    public PostProfile? Profile { get; set; }
}
