namespace Engine;

/// <summary>The ears of the scene. Of several running ones, the one that became active last hears.</summary>
public class SoundListener : SceneComponent
{
    /// <summary>What the ears are behind, from 0 to 1: the leaf of a wardrobe is 0.3.</summary>
    public float Cover { get; set; }

    internal override void OnRunning(bool running) => SoundSystem.Current?.Change(this, running);
}
