namespace Engine;

/// <summary>Lets the camera beside it show the profile of its <see cref="PostVolume"/>.</summary>
public class PostLayer : SceneComponent;
