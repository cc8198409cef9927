namespace Noxel.Core.UI;

/// <summary>Plays the clicks of the interface. What one click sets off at once sounds once.</summary>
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
