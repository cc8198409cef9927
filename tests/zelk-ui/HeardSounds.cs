namespace ZelkUI.Tests;

/// <summary>The names of all sounds that the interface played.</summary>
public sealed class HeardSounds : ISoundDataSource
{
    public List<string> Names { get; } = [];

    public void PlaySound(AudioClip clip) => Names.Add(clip.Name);
}
