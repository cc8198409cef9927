/*
 * Writes the clip's name to the log for each request, and needs no sound output for that.
 */
namespace ZelkCommons.Sound.DataSource;

/// <summary>Plays nothing.</summary>
public sealed class NullSoundDataSource : ISoundDataSource
{
    private readonly IVantorLogger _logger = LoggerFactory.GetLogger<NullSoundDataSource>();

    public void PlaySound(AudioClip clip) => _logger.Info($"Play sound '{clip.Name}'");
}
