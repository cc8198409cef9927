namespace Engine;

/// <summary>How a sound is heard right now.</summary>
/// <param name="Volume">From 0 to 1, distance included.</param>
/// <param name="Pan">From -1, left, to 1, right.</param>
/// <param name="Muffled">From 0, clear, to 1, behind thick walls.</param>
/// <param name="Time">Seconds into the clip at which the sound starts; it has no effect later.</param>
/// <param name="Pitch">Above 1 the sound is higher and shorter.</param>
public readonly record struct Voice(float Volume, float Pan = 0, float Muffled = 0, bool Loop = false, bool Paused = false, float Time = 0, float Pitch = 1);
