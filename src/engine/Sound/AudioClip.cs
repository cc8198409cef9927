using System.Buffers.Binary;
using Raylib_cs;

namespace Engine;

/// <summary>A sound of an ".ogg" or ".wav" file. Its length is known at once, its samples are decoded when it first plays.</summary>
public sealed unsafe class AudioClip
{
    private readonly string _path;
    private readonly Lock _decoding = new();
    private volatile AudioSamples? _samples;

    static AudioClip() => Raylib.SetTraceLogLevel(TraceLogLevel.Warning);

    private AudioClip(string path, float length) => (_path, Name, Length) = (path, Path.GetFileNameWithoutExtension(path), length);

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    /// <summary>Null until the sound is first played.</summary>
    internal AudioSamples? Decoded => _samples;

    /// <summary>May be called by any thread.</summary>
    public AudioSamples Samples
    {
        get
        {
            lock (_decoding) return _samples ??= Decode();
        }
    }

    /// <summary>Null when the file holds no sound that can be played.</summary>
    public static AudioClip? FromFile(string path)
    {
        var file = File.ReadAllBytes(path);
        var length = file.AsSpan().StartsWith("OggS"u8) ? VorbisLength(file) : file.AsSpan().StartsWith("RIFF"u8) ? WaveLength(file) : 0;
        return length > 0 ? new AudioClip(path, length) : null;
    }

    private AudioSamples Decode()
    {
        var wave = Raylib.LoadWaveFromMemory(Path.GetExtension(_path).ToLowerInvariant(), File.ReadAllBytes(_path));
        if (wave.Data == null)
        {
            Log.Error($"The sound {Name} can't be read.");
            return new AudioSamples(1, 44100, new short[(int)(Length * 44100)]);
        }
        Raylib.WaveFormat(ref wave, (int)wave.SampleRate, 16, (int)wave.Channels);
        var data = new ReadOnlySpan<short>(wave.Data, (int)(wave.SampleCount * wave.Channels)).ToArray();
        var samples = new AudioSamples((int)wave.Channels, (int)wave.SampleRate, data);
        Raylib.UnloadWave(wave);
        return samples;
    }

    /// <summary>The last page of an Ogg file says how many samples there are, the first one how many make a second.</summary>
    private static float VorbisLength(ReadOnlySpan<byte> file)
    {
        var header = file.IndexOf("\u0001vorbis"u8);
        var last = file.LastIndexOf("OggS"u8);
        if (header < 0 || header + 16 > file.Length || last + 14 > file.Length) return 0;
        var rate = BinaryPrimitives.ReadInt32LittleEndian(file[(header + 12)..]);
        var count = BinaryPrimitives.ReadInt64LittleEndian(file[(last + 6)..]);
        return rate > 0 ? count / (float)rate : 0;
    }

    private static float WaveLength(ReadOnlySpan<byte> file)
    {
        var bytesPerSecond = 0;
        for (var at = 12; at + 8 <= file.Length;)
        {
            var size = BinaryPrimitives.ReadInt32LittleEndian(file[(at + 4)..]);
            if (size < 0) return 0;
            if (file[at..].StartsWith("fmt "u8) && at + 20 <= file.Length) bytesPerSecond = BinaryPrimitives.ReadInt32LittleEndian(file[(at + 16)..]);
            if (file[at..].StartsWith("data"u8)) return bytesPerSecond > 0 ? Math.Min(size, file.Length - at - 8) / (float)bytesPerSecond : 0;
            at += 8 + size + (size & 1);
        }
        return 0;
    }
}
