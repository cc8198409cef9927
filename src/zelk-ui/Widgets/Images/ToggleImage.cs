namespace ZelkUI.Element.Images;

/// <summary>An image whose material shows a progress from 0 to 1. The game doesn't use this class.</summary>
public sealed class ToggleImage : Image
{
    public const string MATERIAL_SLIDER_PROGRESS = "_Progress";

    private float _progress;

    public float Progress
    {
        get => _progress;
        set => _progress = Math.Clamp(value, 0, 1);
    }

    // A copy, because other images may show the same material with another progress.
    protected override void OnCreated() => Material = Material?.Copy();

    protected override void OnUpdate() => Material?.Set(MATERIAL_SLIDER_PROGRESS, _progress);

    protected override void OnDestroyed() => Material = null;
}
