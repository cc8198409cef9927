using System.Collections;

namespace Noxel.Core.UI.Overlay;

/// <summary>Blocks all input, even before its panel appears.</summary>
[UIController("Preloader/pfInputLock@embeded")]
public sealed class LockOverlay : WaitOverlay
{
    private const float PanelShowDelay = 1;
    private const float PanelLogDelay = 7;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<LockOverlay>();

    /// <summary>Callers that wait for the player: their locks may last long without a warning in the log.</summary>
    private static readonly List<string> _ignoreList = ["AttachFacebook"];

    [UIComponentBinding("LockPanel", true)] private LockPanel _lockPanel = null!;

    /// <summary>The method that locked the screen last.</summary>
    public string LastCallerName { get; set; } = "";

    protected override WaitPanel Panel => _lockPanel;

    public void Show(string message, string callerName)
    {
        (Message, LastCallerName) = (message, callerName);
        Begin();
    }

    protected override IEnumerator ShowLate()
    {
        yield return Wait.Real(PanelShowDelay);
        if (Message.Length > 0) _lockPanel.Show(Message);
        yield return Wait.Real(PanelLogDelay);
        if (!_ignoreList.Contains(LastCallerName))
            _logger.Warn($"Screen locked too long with message '{Message}', last caller '{LastCallerName}'");
    }
}
