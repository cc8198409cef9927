/*
 * Keeps the latest state of each running voice under its number, so tests can look it up by clip
 * name.
 */
namespace Engine.Tests;

/// <summary>Plays nothing, but remembers how each voice would be heard now.</summary>
public sealed class LoudspeakerDouble : ISoundBackend
{
    private int _last;

    public Dictionary<int, (string Clip, Voice Voice)> Voices { get; } = [];

    /// <summary>
    /// Throws unless exactly one running voice has this clip.
    /// </summary>
    public Voice Of(string clip) => Voices.Values.Single(voice => voice.Clip == clip).Voice;

    public int Start(AudioClip clip, Voice voice)
    {
        Voices[++_last] = (clip.Name, voice);
        return _last;
    }

    public void Change(int id, Voice voice) => Voices[id] = (Voices[id].Clip, voice);

    public void End(int id) => Voices.Remove(id);
}
