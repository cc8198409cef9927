using System.Collections;

namespace Noxel.Core.UI.Overlay;

/// <summary>Lies over the screen while the game is busy. Its panel comes late, so that short waits don't flicker.</summary>
public abstract class WaitOverlay : SceneComponent
{
    private string _message = "";
    private Routine? _waitingShow;

    public bool Shown { get; private set; }

    public string Message
    {
        get => _message;
        set
        {
            _message = value;
            Panel.Text = value;
        }
    }

    protected abstract WaitPanel Panel { get; }

    public void Hide()
    {
        if (!Shown) return;
        Shown = false;
        _waitingShow?.Stop();
        Panel.Hide(() =>
        {
            // The overlay may have been shown again while the panel was closing.
            if (!Shown) Object.Active = false;
        });
    }

    protected void Begin()
    {
        Shown = true;
        Object.Active = true;
        _waitingShow = Run(ShowLate());
    }

    protected abstract IEnumerator ShowLate();
}
