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

    /// <summary>Length of the sound server's buffer in milliseconds. Its default of 19 runs dry whenever the machine is busy.</summary>
    private const string Latency = "60";

    /// <summary>
    /// In milliseconds. A device counts as lost when it hasn't asked for samples for <see cref="Lost"/>, which a busy machine may
    /// nearly need. For <see cref="NewsTime"/> after the system's devices have changed, <see cref="LostWithNews"/> is enough.
    /// </summary>
    private const int CheckEvery = 500, Lost = 3000, LostWithNews = 400, NewsTime = 4000, CloseTime = 250;

    /// <summary>Longest time between two attempts to open a device, in milliseconds. They get rarer, since each failed one leaves a file open.</summary>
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
        // Closing a device that has vanished may take forever, so don't wait long for it.
        var closing = new Thread(() =>
        {
            Raylib.StopAudioStream(_stream);
            Raylib.UnloadAudioStream(_stream);
            Raylib.CloseAudioDevice();
        });
        closing.IsBackground = true;
        closing.Start();
        closing.Join(CloseTime);
    }

    private void Open()
    {
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady()) return;
        // Of the sounds that began while there was no device, only loops still go on.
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
        // Once a device was lost, the library always calls the next one ready. Only the stream tells whether it works.
        if (!Raylib.IsAudioStreamValid(_stream)) return;
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
        _lastMix = Environment.TickCount64;
        _ready = true;
    }

    /// <summary>Notices that the device is lost, and looks for one while there is none: the sound server may have been restarted, or headphones plugged in.</summary>
    private void Watch()
    {
        var (now, devices) = (Environment.TickCount64, SoundDevices.Mark());
        if (devices != _devices) (_devices, _newsUntil, _wait, _nextLook) = (devices, now + NewsTime, CheckEvery, now);
        // When the machine has just woken up, the last samples are long ago though the device works. So it must be silent at two checks in a row.
        var silent = now - Volatile.Read(ref _lastMix) > (now < _newsUntil ? LostWithNews : Lost);
        if (_ready && silent && _doubted) Close();
        _doubted = silent;
        if (!_ready && now >= _nextLook)
        {
            Open();
            // The new device may take a while until it asks for the first samples.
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
            // The game has ended while this method ran, so no further check is needed.
        }
    }

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetEnvironment(string name, string value, int overwrite);

    /// <summary>Called on the sound device's own thread when it needs samples.</summary>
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
        // A soft limiter: without it, many sounds at once would be cut off at full volume and crackle.
        foreach (ref var value in buffer)
        {
            var loud = MathF.Abs(value);
            if (loud > 0.7f) value = MathF.Sign(value) * (0.7f + 0.3f * MathF.Tanh((loud - 0.7f) / 0.3f));
        }
    }
}
