namespace Noxel.Core.UI.Video;

/// <summary>A video to play, and what to do while it runs.</summary>
public sealed class VideoClipData
{
    private readonly Dictionary<long, Action> _durationActions = [];

    private VideoClipData(string prefab) => Prefab = prefab;

    public string Prefab { get; }

    /// <summary>Whether the player may skip the video.</summary>
    public bool Skip { get; private set; } = true;
    public bool Mute { get; internal set; }

    /// <summary>Actions by the millisecond of the video.</summary>
    public Dictionary<long, Action> Actions => new(_durationActions);

    public static VideoClipData Create(string prefab) => new(prefab);

    /// <summary>Each millisecond can have only one action.</summary>
    public VideoClipData TimeEvent(long milliseconds, Action callback)
    {
        _durationActions.Add(milliseconds, callback);
        return this;
    }

    public VideoClipData CanSkip(bool skip)
    {
        Skip = skip;
        return this;
    }

    public VideoClipData MuteAudio()
    {
        Mute = true;
        return this;
    }
}
