using System.Collections;
using Engine;
using Noxel.Core.UI.Overlay.Panel;
using Vantor.Logger;
using ZelkUI.Binding.Attributes;

namespace Noxel.Core.UI.Overlay;

/// <summary>Takes all input. It stays unseen at first, so that short waits don't flicker.</summary>
[UIController("Preloader/pfInputLock@embeded")]
public sealed class LockOverlay : SceneComponent
{
    private const float PANEL_SHOW_DELAY = 1;
    private const float PANEL_LOG_DELAY = 7;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<LockOverlay>();

    /// <summary>Callers who wait for the player, not for a machine.</summary>
    private static readonly List<string> _ignoreList = ["AttachFacebook"];

    [UIComponentBinding("LockPanel", true)] private LockPanel _lockPanel = null!;
    private string _message = "";
    private Routine? _waitingShow;
    private bool _hiding;

    /// <summary>Who locked last.</summary>
    public string LastCallerName { get; set; } = "";

    public string Message
    {
        set
        {
            _message = value;
            _lockPanel.Text = value;
        }
    }

    public void Show(string message, string callerName)
    {
        (_message, LastCallerName) = (message, callerName);
        Object.Active = true;
        _hiding = false;
        _waitingShow = Run(ShowLate());
    }

    public void Hide()
    {
        if (_hiding) return;
        _hiding = true;
        _waitingShow?.Stop();
        _lockPanel.Hide(() =>
        {
            // A new lock may have come while the panel was going.
            if (!_hiding) return;
            _hiding = false;
            Object.Active = false;
        });
    }

    private IEnumerator ShowLate()
    {
        yield return Wait.Real(PANEL_SHOW_DELAY);
        if (_message.Length > 0) _lockPanel.Show(_message);
        yield return Wait.Real(PANEL_LOG_DELAY);
        if (!_ignoreList.Contains(LastCallerName))
            _logger.Warn($"Screen locked too long with message '{_message}', last caller '{LastCallerName}'");
    }
}
