namespace Engine;

/// <summary>Plays a video into a texture, in real time whatever the time scale.</summary>
public class VideoPlayer : SceneComponent
{
    private SoundSource? _speaker;
    private VideoClip? _prepared;
    private long _startMicros;
    private bool _muted;

    /// <summary>Raised when the first picture shows.</summary>
    public new event Action? Started;

    /// <summary>Raised with a reason when the clip can't be played.</summary>
    public event Action<string>? Failed;

    public VideoClip? Clip { get; set; }
    public bool Prepared => _prepared != null && _prepared == Clip;
    public bool Playing { get; private set; }

    /// <summary>Number of the present frame; -1 before the first one.</summary>
    public long Frame { get; private set; } = -1;

    public bool Muted
    {
        get => _muted;
        set
        {
            _muted = value;
            if (_speaker is not null) _speaker.Mute = value;
        }
    }

    /// <summary>Shows the video. It is the same texture for all clips, and empty before the first one starts.</summary>
    public Texture Texture { get; } = new(1, 1) { Mipmaps = false };

    public void Prepare()
    {
        _prepared = Clip;
        if (Clip == null) Failed?.Invoke("There is no video to play.");
    }

    public void Play()
    {
        if (Clip is not { } clip) return;
        if (!Prepared) Prepare();
        Frame = -1;
        Playing = true;
        _startMicros = Clock.PlayedMicros;
        if (clip.Sound == null) return;
        _speaker ??= Object.Add<SoundSource>();
        (_speaker.Clip, _speaker.Mute) = (clip.Sound, _muted);
        _speaker.Play();
    }

    public void Halt()
    {
        Playing = false;
        if (_speaker is not null) _speaker.Halt();
    }

    /// <summary>Empties <see cref="Texture"/>, which otherwise keeps the video's last picture.</summary>
    public void Release() => Texture.Show(null);

    internal override void OnRunning(bool running)
    {
        if (!running) Halt();
    }

    protected override void OnUpdate()
    {
        if (!Playing || Clip is not { } clip) return;
        var first = Frame < 0;
        Frame = Math.Min(clip.Frames - 1, (long)((Clock.PlayedMicros - _startMicros) / 1e6 * clip.Rate));
        Texture.Show(Array.FindLast(clip.Pictures, picture => picture.From <= Frame).Picture ?? clip.Pictures[0].Picture);
        if (first) Started?.Invoke();
        if (Frame == clip.Frames - 1) Halt();
    }
}
