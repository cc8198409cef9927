/*
 * Tutorial steps that change menus, advice, gestures and the active state of single objects.
 * Configure copies the descriptor's values into fields, and Execute hands them to a manager or
 * service, so Configure has to come first: before it, the flags are false and the target name is
 * empty. None of these classes overrides DoDestroy, so none has code of its own to put an earlier
 * state back.
 */
namespace Noxel.Tutorial;

/// <summary>Switches any object on or off, also one of the house.</summary>
public sealed class TutorialActiveAnyUIElementAction : TutorialStepAction
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialActiveAnyUIElementAction>();

    [Inject] private TutorialHold _hold = null!;
    private string _uiElementName = "";
    private bool _uiActive;

    public override bool Lasts => true;

    public override void Configure(TutorialActionDescriptor descriptor) =>
        (_uiElementName, _uiActive) = (descriptor.Require("target"), descriptor.RequireFlag("active"));

    public override void Execute()
    {
        // Inactive objects are searched too, since an object that is to be switched on would
        // otherwise not be found. A missing target only leaves a warning in the log.
        if (GetAnyObject(_uiElementName, includeInactive: true) is { } target) _hold.Switch(target, _uiActive);
        else _logger.Warn($"UiElement {_uiElementName} does't exist");
    }
}

/// <summary>
/// Passes the flag to the right menu as it stands: enabled = true enables the buttons, despite the
/// word Hide in the name.
/// </summary>
public sealed class TutorialHideUIAction : TutorialStepAction
{
    [Inject] private RightMenuManager _rightMenuManager = null!;
    private bool _buttonsEnabled;

    public override bool Lasts => true;

    public override void Configure(TutorialActionDescriptor descriptor) => _buttonsEnabled = descriptor.RequireFlag("enabled");

    public override void Execute() => _rightMenuManager.ButtonsEnabled = _buttonsEnabled;

    public override string ToString() => "TutorialHideUiPanelAction";
}

public sealed class TutorialEnabledChangeModeButton : TutorialStepAction
{
    [Inject] private LeftMenuManager _leftMenuManager = null!;
    private bool _enabled;

    public override bool Lasts => true;

    public override void Configure(TutorialActionDescriptor descriptor) => _enabled = descriptor.RequireFlag("enabled");

    public override void Execute()
    {
        if (_enabled) _leftMenuManager.ShowChangeModeButton();
        else _leftMenuManager.HideChangeModeButton();
    }

    /// <summary>
    /// The text begins with Hide for both values; only the flag at its end tells them apart, as in
    /// "enabled = True" for a shown button.
    /// </summary>
    public override string ToString() => "TutorialHideChangeModeButton enabled = " + _enabled;
}

public sealed class TutorialAdviceEnableAction : TutorialStepAction
{
    [Inject] private ObjectAdviceInfoService _objectAdviceInfoService = null!;
    private bool _enabled;

    public override bool Lasts => true;

    public override void Configure(TutorialActionDescriptor descriptor) => _enabled = descriptor.RequireFlag("enabled");

    public override void Execute() => _objectAdviceInfoService.Enabled = _enabled;
}

public sealed class TutorialRedrawMenuAction : TutorialStepAction
{
    [Inject] private RightMenuManager _rightMenuManager = null!;

    public override void Configure(TutorialActionDescriptor descriptor)
    {
    }

    public override void Execute() => _rightMenuManager.RedrawMenu();
}

public sealed class TutorialResetGestureAction : TutorialStepAction
{
    public override void Configure(TutorialActionDescriptor descriptor)
    {
    }

    public override void Execute() => GestureHost.Reset();
}
