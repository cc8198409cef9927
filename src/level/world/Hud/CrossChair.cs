/*
 * Loads the crosshair onto the full screen, while a HudPart remembers whether it is shown, so
 * CrossChairEnabled may be set before or after loading.
 */
namespace Noxel.Location;

/// <summary>The crosshair: a dot at the point that the player looks at.</summary>
[UIController("UI/Panel/pfCrossChair@embeded")]
public sealed class CrossChair : SceneComponent;

public sealed class CrossChairManager
{
    private const int Depth = 5;

    private readonly HudPart _part = new();
    [Inject] private UIService _uiService = null!;
    [Inject] private ScreenStructureManager _screenStructureManager = null!;

    /// <summary>
    /// False until set, so the loaded dot stays hidden unless someone turns it on.
    /// </summary>
    public bool CrossChairEnabled
    {
        get => _part.Shown;
        set => _part.Shown = value;
    }

    public void Init() => _uiService.Create<CrossChair>(UiModel.Create<CrossChair>()).Done(crossChair =>
    {
        _screenStructureManager.AttachToFullScreen(crossChair.Object, Depth);
        _part.Object = crossChair.Object;
    });
}
