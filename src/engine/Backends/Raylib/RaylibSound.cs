using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>Mixes all sounds itself into one stream of the sound device. Without a device the game goes on in silence.</summary>
public sealed unsafe class RaylibSound : ISoundBackend, IDisposable
{
    private const int Rate = 48000;
    private static RaylibSound? _current;

    private readonly Lock _lock = new();
    private readonly Dictionary<int, MixedVoice> _voices = [];
    private readonly List<int> _over = [];
    private readonly AudioStream _stream;
    private readonly bool _ready;
    private int _last;

    public RaylibSound()
    {
        AlsaSilence.Begin();
        Raylib.InitAudioDevice();
        _ready = Raylib.IsAudioDeviceReady();
        if (!_ready)
        {
            Log.Warning("There is no sound device; the game plays on in silence.");
            return;
        }
        _current = this;
        Raylib.SetAudioStreamBufferSizeDefault(1024);
        _stream = Raylib.LoadAudioStream(Rate, 32, 2);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
    }

    public int Start(AudioClip clip, Voice voice)
    {
        _last++;
        if (!_ready) return _last;
        // Decoding a long piece of music would hold up the picture.
        var samples = clip.Decoded is { } known ? Task.FromResult(known) : Task.Run(() => clip.Samples);
        lock (_lock) _voices[_last] = new MixedVoice(samples, voice);
        return _last;
    }

    public void Change(int id, Voice voice)
    {
        lock (_lock)
        {
            if (_voices.TryGetValue(id, out var mixed)) mixed.Heard = voice;
        }
    }

    public void End(int id)
    {
        lock (_lock)
        {
            if (_voices.TryGetValue(id, out var mixed)) mixed.Ending = true;
        }
    }

    public void Dispose()
    {
        if (!_ready) return;
        Raylib.StopAudioStream(_stream);
        Raylib.UnloadAudioStream(_stream);
        Raylib.CloseAudioDevice();
        _current = null;
    }

    /// <summary>Called by the device's own thread.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* data, uint frames)
    {
        var buffer = new Span<float>(data, (int)frames * 2);
        buffer.Clear();
        _current?.Mix(buffer);
    }

    private void Mix(Span<float> buffer)
    {
        lock (_lock)
        {
            foreach (var (id, voice) in _voices)
            {
                if (!voice.Mix(buffer, Rate)) _over.Add(id);
            }
            foreach (var id in _over) _voices.Remove(id);
            _over.Clear();
        }
        // Many sounds at once bend at the top in place of breaking.
        foreach (ref var value in buffer)
        {
            var loud = MathF.Abs(value);
            if (loud > 0.7f) value = MathF.Sign(value) * (0.7f + 0.3f * MathF.Tanh((loud - 0.7f) / 0.3f));
        }
    }
}
