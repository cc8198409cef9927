namespace Noxel.Core.Audio.Model;

/// <summary>A sound that the game keeps at hand, and the track it plays on.</summary>
public sealed record Sound(string SoundName, string SoundPath, int Track, bool Looped);
