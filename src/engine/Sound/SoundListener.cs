namespace Engine;

/// <summary>The ears of the scene. Of several running ones, the one that became active last hears.</summary>
public class SoundListener : SceneComponent
{
    internal override void OnRunning(bool running) => SoundSystem.Current?.Change(this, running);
}
