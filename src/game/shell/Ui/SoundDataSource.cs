/*
 * Passes interface clips to the AudioService, all on one fixed track, so whoever plays a click
 * need not choose one.
 */
using Engine;
using IoC.Attribute;
using Noxel.Core.Audio.Service;
using ZelkCommons.Sound.DataSource;

namespace Noxel.Core.UI;

/// <summary>Plays the clicks of the interface.</summary>
public sealed class SoundDataSource : ISoundDataSource
{
    private const int InterfaceTrack = 0;

    [Inject] private AudioService _audioService = null!;

    public void PlaySound(AudioClip clip) => _audioService.PlaySound(clip, InterfaceTrack, false);
}
