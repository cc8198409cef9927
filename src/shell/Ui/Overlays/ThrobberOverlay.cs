using System.Collections;

namespace Noxel.Core.UI.Overlay;

/// <summary>A spinner: a small sign that the game is busy. It doesn't block input.</summary>
[UIController("Preloader/pfThrobber@embeded")]
public sealed class ThrobberOverlay : WaitOverlay
{
    private const float PanelShowDelay = 0.1f;

    [UIComponentBinding("ThrobberPanel", true)] private ThrobberPanel _throbberPanel = null!;

    protected override WaitPanel Panel => _throbberPanel;

    public void Show(string message)
    {
        Message = message;
        if (!Shown) Begin();
    }

    protected override IEnumerator ShowLate()
    {
        yield return Wait.Real(PanelShowDelay);
        _throbberPanel.Show(Message);
    }
}
