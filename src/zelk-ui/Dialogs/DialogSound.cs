namespace ZelkUI.Dialog.Ui;

/// <summary>What is heard when the dialog or notice around it opens and closes.</summary>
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
