namespace Engine;

/// <summary>Plays sounds. It is only told of a voice when something about it has changed, at most once a frame.</summary>
public interface ISoundBackend
{
    /// <returns>The number of the new voice.</returns>
    int Start(AudioClip clip, Voice voice);

    void Change(int id, Voice voice);

    void End(int id);
}
