namespace Noxel.Core.UI;

/// <summary>Plays the clicks of the interface. When one click triggers several sounds at the same moment, only the first is played.</summary>
public sealed class SoundDataSource : ISoundDataSource
{
    private const float Pause = 0.1f;

    [Inject] private AudioService _audioService = null!;
    private float _last = float.NegativeInfinity;

    public void PlaySound(AudioClip clip)
    {
        if (Clock.RealTime < _last + Pause) return;
        _last = Clock.RealTime;
        _audioService.PlaySound(clip, AudioService.INTERFACE_TRACK, false);
    }
}
