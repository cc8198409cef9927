namespace Noxel.Core.UI.Video;

/// <summary>Something to do once when the video reaches a frame.</summary>
internal sealed class FrameAction(long frame, Action action)
{
    public bool Executed { get; private set; }

    public void ExecuteAt(long currentFrame)
    {
        if (Executed || frame > currentFrame) return;
        Executed = true;
        action();
    }
}
