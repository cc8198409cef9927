using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Mixes all sounds itself into one stream of the sound device. Without a device the game goes on in silence until there is one.
/// </summary>
public sealed unsafe partial class RaylibSound : ISoundBackend, IDisposable
{
    private const int Rate = 48000;

    /// <summary>In milliseconds: the sound server's own 19 run dry whenever the machine is busy.</summary>
    private const string Latency = "60";

    /// <summary>In milliseconds. A busy machine may need long for the next samples; when the system has just changed its devices, a short silence tells enough.</summary>
    private const int CheckEvery = 500, Lost = 3000, LostWithNews = 400, NewsTime = 4000, CloseTime = 250;

    /// <summary>Each vain look for a device costs the process a file.</summary>
    private const int RarestCheck = 30_000;
    private static RaylibSound? _current;

    private readonly Lock _lock = new();
    private readonly Dictionary<int, MixedVoice> _voices = [];
    private readonly List<int> _over = [];
    private readonly Timer _watch;
    private AudioStream _stream;
    private volatile bool _ready;
    private long _lastMix, _nextLook, _newsUntil, _devices = SoundDevices.Mark();
    private bool _doubted;
    private int _last, _wait = CheckEvery;

    public RaylibSound()
    {
        AlsaSilence.Begin();
        if (OperatingSystem.IsLinux()) _ = SetEnvironment("PULSE_LATENCY_MSEC", Latency, overwrite: 0);
        _current = this;
        Raylib.SetAudioStreamBufferSizeDefault(1024);
        Open();
        if (!_ready) Log.Warning("There is no sound device; the game plays on in silence.");
        _watch = new Timer(_ => Watch(), null, CheckEvery, Timeout.Infinite);
    }

    public int Start(AudioClip clip, Voice voice)
    {
        _last++;
        if (!_ready && !voice.Loop) return _last;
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
            if (!_ready) _voices.Remove(id);
            else if (_voices.TryGetValue(id, out var mixed)) mixed.Ending = true;
        }
    }

    public void Dispose()
    {
        using (var watched = new ManualResetEvent(false))
        {
            if (_watch.Dispose(watched)) watched.WaitOne(CheckEvery);
        }
        if (_ready) Close();
        _current = null;
    }

    private void Close()
    {
        _ready = false;
        // A device that has vanished may never answer.
        var closing = new Thread(() =>
        {
            Raylib.StopAudioStream(_stream);
            Raylib.UnloadAudioStream(_stream);
            Raylib.CloseAudioDevice();
        }) { IsBackground = true };
        closing.Start();
        closing.Join(CloseTime);
    }

    private void Open()
    {
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady()) return;
        // What began in the silence is over, or long known.
        lock (_lock)
        {
            foreach (var (id, voice) in _voices)
            {
                if (voice.Ending || !voice.Heard.Loop) _over.Add(id);
            }
            foreach (var id in _over) _voices.Remove(id);
            _over.Clear();
        }
        _stream = Raylib.LoadAudioStream(Rate, 32, 2);
        // After a loss the device counts as ready whatever happens.
        if (!Raylib.IsAudioStreamValid(_stream)) return;
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
        _lastMix = Environment.TickCount64;
        _ready = true;
    }

    /// <summary>The sound server may start again, or a first device be plugged in.</summary>
    private void Watch()
    {
        var (now, devices) = (Environment.TickCount64, SoundDevices.Mark());
        if (devices != _devices) (_devices, _newsUntil, _wait, _nextLook) = (devices, now + NewsTime, CheckEvery, now);
        // After a sleep of the whole machine the first look finds an old time, though the device goes on.
        var silent = now - Volatile.Read(ref _lastMix) > (now < _newsUntil ? LostWithNews : Lost);
        if (_ready && silent && _doubted) Close();
        _doubted = silent;
        if (!_ready && now >= _nextLook)
        {
            Open();
            // It may take a while until it asks for the first samples.
            if (_ready) (_doubted, _newsUntil) = (false, 0);
            _wait = _ready ? CheckEvery : Math.Min(_wait * 2, RarestCheck);
            _nextLook = Environment.TickCount64 + _wait;
        }
        try
        {
            _watch.Change(CheckEvery, Timeout.Infinite);
        }
        catch (ObjectDisposedException)
        {
            // The game has ended meanwhile.
        }
    }

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetEnvironment(string name, string value, int overwrite);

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
        Volatile.Write(ref _lastMix, Environment.TickCount64);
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
