namespace Engine;

/// <summary>The ears of the scene. Of several running ones, the one that became active last hears.</summary>
public class SoundListener : SceneComponent
{
    /// <summary>How much all sounds are muffled by what the listener is hidden behind, from 0 to 1. A wardrobe's door is 0.3.</summary>
    public float Cover { get; set; }

    internal override void OnRunning(bool running) => SoundSystem.Current?.Change(this, running);
}
