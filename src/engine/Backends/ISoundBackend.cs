namespace Engine;

/// <summary>Plays sounds. Called once a frame for each change, never with a clip of no length.</summary>
public interface ISoundBackend
{
    /// <summary>Answers the number of the new voice.</summary>
    int Start(AudioClip clip, Voice voice);

    void Change(int id, Voice voice);

    void End(int id);
}
