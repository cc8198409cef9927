namespace ZelkCommons.Sound.DataSource;

/// <summary>Plays the sounds of interface parts.</summary>
public interface ISoundDataSource
{
    void PlaySound(AudioClip clip);
}

/// <summary>A part that plays sounds.</summary>
public interface ISoundDataSourceProvider
{
    ISoundDataSource DataSource { get; set; }
}
