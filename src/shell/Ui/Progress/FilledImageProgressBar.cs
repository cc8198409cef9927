namespace Noxel.Resource.UI.Element.Progress;

/// <summary>Fills the image on its object. Each frame the fill moves by a share of the remaining distance.</summary>
public sealed class FilledImageProgressBar : ProgressBar
{
    public void SetProgressImmediately(int progress)
    {
        Progress = progress;
        VisibleProgress = progress;
    }

    protected override void Draw(float progress) => Object.Get<Image>()!.FillAmount = progress / MAX_PROGRESS;

    protected override void OnUpdate() => VisibleProgress += (Progress - VisibleProgress) * Math.Clamp(Speed, 0, 1);
}
