namespace Noxel;

/// <summary>The screen under the preloader while the game starts. Dialogs need one.</summary>
[UIController("InitScreen")]
public sealed class InitScreen : SceneComponent;
