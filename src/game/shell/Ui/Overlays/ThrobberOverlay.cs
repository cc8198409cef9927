/*
 * Shows a busy sign after a short delay. Show activates the object and starts a routine that opens
 * the panel; Hide stops that routine, lets the panel go and then deactivates the object. Shown
 * holds what callers asked for last, while _hiding marks a panel still on its way out.
 */
using System.Collections;
using Engine;
using Noxel.Core.UI.Overlay.Panel;
using ZelkUI.Binding.Attributes;

namespace Noxel.Core.UI.Overlay;

/// <summary>A small sign that the game is busy. It takes no input.</summary>
[UIController("Preloader/pfThrobber@embeded")]
public sealed class ThrobberOverlay : SceneComponent
{
    private const float PANEL_SHOW_DELAY = 0.1f;

    [UIComponentBinding("ThrobberPanel", true)] private ThrobberPanel _throbberPanel = null!;
    private string _message = "";
    private Routine? _waitingShow;
    private bool _hiding;

    public bool Shown { get; private set; }

    public string Message
    {
        set
        {
            _message = value;
            _throbberPanel.Text = value;
        }
    }

    public void Show(string message)
    {
        Message = message;
        // A repeated call only changes the text; the delay is not started again.
        if (Shown) return;
        Shown = true;
        Object.Active = true;
        _hiding = false;
        _waitingShow = Run(ShowLate());
    }

    public void Hide()
    {
        if (!Shown) return;
        Shown = false;
        if (_hiding) return;
        _hiding = true;
        // A wait shorter than the delay ends here, before the panel was ever opened.
        _waitingShow?.Stop();
        _throbberPanel.Hide(() =>
        {
            // A Show during the hiding clears the flag, and the object must then stay active.
            if (!_hiding) return;
            _hiding = false;
            Object.Active = false;
        });
    }

    private IEnumerator ShowLate()
    {
        yield return Wait.Real(PANEL_SHOW_DELAY);
        _throbberPanel.Show(_message);
    }
}
