namespace Engine;

/// <summary>Decoded sound; the samples of all channels at one moment lie beside each other.</summary>
public sealed record AudioSamples(int Channels, int Rate, short[] Data)
{
    public int Count => Data.Length / Channels;
}
