namespace ZelkCommons.Sound.DataSource;

/// <summary>Plays the sounds of interface parts.</summary>
public interface ISoundDataSource
{
    void PlaySound(AudioClip clip);
}

/// <summary>Implemented by parts of the interface that play sounds.</summary>
public interface ISoundDataSourceProvider
{
    ISoundDataSource DataSource { get; set; }
}

/// <summary>Plays nothing.</summary>
public sealed class NullSoundDataSource : ISoundDataSource
{
    private readonly IVantorLogger _logger = LoggerFactory.GetLogger<NullSoundDataSource>();

    public void PlaySound(AudioClip clip) => _logger.Info($"Play sound '{clip.Name}'");
}
