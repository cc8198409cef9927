/*
 * Replaces what a button of the game does while a tutorial step runs. The base class finds the
 * button by the configured path, sets its click event aside in Attach and puts it back in Detach.
 * In between, the first click goes to the subclass's DoClick, and later ones do nothing, since the
 * game's own listeners are set aside as well. Configure has to come before Attach, and Detach
 * before another Attach, which would otherwise set aside the handler's own event.
 */
namespace Noxel.Tutorial;

/// <summary>Takes over a button of the game: its first click does something else.</summary>
public abstract class TutorialUIButtonClickHandler : ITutorialCustomHandler
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialUIButtonClickHandler>();

    [Inject] private ScreenStructureManager _screenStructureManager = null!;
    private string _buttonName = "";
    private Button? _button;
    private UiEvent? _listeners;
    private bool _clicked;

    [Inject] protected RightMenuManager RightMenuManager { get; private set; } = null!;
    [Inject] protected SelectService SelectService { get; private set; } = null!;

    public void Configure(TutorialCustomHandlerDescriptor descriptor) => _buttonName = descriptor.Require("button");

    public void Attach()
    {
        _button = _screenStructureManager.ScreenUiContainer?.GetChildByPath(_buttonName)?.InChildren<Button>();
        if (_button is not { } button)
        {
            _logger.Error($"Object not found '{_buttonName}'");
            return;
        }
        (_listeners, button.OnClick) = (button.OnClick, new UiEvent());
        button.OnClick.Add(OnClick);
    }

    /// <summary>
    /// Does nothing if Attach found no button or if it has run already, because both fields are
    /// null then.
    /// </summary>
    public void Detach()
    {
        if (_button is not null && _listeners is not null) _button.OnClick = _listeners;
        (_button, _listeners) = (null, null);
    }

    protected abstract void DoClick(Button button);

    private void OnClick()
    {
        if (_clicked) return;
        // Set before DoClick, so that a click raised from within it is ignored, too. Detach
        // doesn't reset it.
        _clicked = true;
        DoClick(_button!);
    }
}

public sealed class TutorialDoorOpenHandler : TutorialUIButtonClickHandler
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialDoorOpenHandler>();

    protected override void DoClick(Button button)
    {
        _logger.Debug("TutorialButtonClick");
        // The door isn't opened here: the click only disables the buttons of the right menu.
        RightMenuManager.ButtonsEnabled = false;
    }
}

public sealed class TutorialTakePliersHandler : TutorialUIButtonClickHandler
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialTakePliersHandler>();

    [Inject] private ToolService _toolService = null!;

    protected override void DoClick(Button button)
    {
        if (SelectService.GetSelectedComponent<DefaultToolObjectController>() is not { } tool)
        {
            _logger.Error("tool not found");
            return;
        }
        _toolService.Take(tool);
        RightMenuManager.ButtonsEnabled = false;
        _logger.Debug("Taken pliers and Disabled ui");
    }
}

public sealed class TutorialEnterCupboardHandler : TutorialUIButtonClickHandler
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialEnterCupboardHandler>();

    [Inject] private SafePlaceWorldService _safePlaceWorldService = null!;

    protected override void DoClick(Button button)
    {
        // Null when the selected thing is no hiding place; the menu then stays enabled.
        if (SelectService.GetSelectedComponent<SafePlaceController>() is not { } place) return;
        _safePlaceWorldService.Enter(place);
        RightMenuManager.ButtonsEnabled = false;
        _logger.Debug("Click enterCupboard button and Disabled ui");
    }
}
