namespace ZelkUI.Dialog.Ui;

/// <summary>The sounds that the dialog or notice around this object makes when it opens and closes.</summary>
public sealed class DialogSound : SceneComponent, ISoundDataSourceProvider
{
    public AudioClip? Opening { get; set; }
    public AudioClip? Closing { get; set; }

    public ISoundDataSource DataSource { get; set; } = null!;

    public void Play(bool opening)
    {
        if ((opening ? Opening : Closing) is { } clip) DataSource.PlaySound(clip);
    }
}
