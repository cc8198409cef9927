/*
 * Keeps one arrow object for hints and moves it instead of creating a new one each time. Init
 * loads it asynchronously. ShowArrow and Hide record the wanted place and call Apply, as the load
 * callback does, so a request made before loading takes effect afterwards.
 */
using System.Numerics;
using Engine;
using IoC.Attribute;
using Noxel.Core.Model;
using Noxel.Location;

namespace Noxel.Suggest;

/// <summary>The arrow above the thing that a hint means.</summary>
public sealed class SuggestWorldArrowManager : IWorldServiceInitiable
{
    private const string PREFAB_NAME = "UI/Tutorial/WorldArrow/pfWorldArrow@embeded";
    private const string ARROW_NAME = "SuggestWorldArrow";
    private static readonly Vector3 OFFSET = new(0, 0.1f, 0);

    [Inject] private LocationObjectCreateService _createService = null!;
    private SceneObject? _arrow;

    /// <summary>Known before the arrow has loaded.</summary>
    private Vector3? _place;

    public void Init() => _createService.CreateObjectWithOutController(PREFAB_NAME, new Position(0, 0, 0), null, worldPositionStays: true).Done(arrow =>
    {
        arrow.Name = ARROW_NAME;
        _arrow = arrow;
        Apply();
    });

    public void ShowArrow(SceneObject target, SuggestStepDescriptor step)
    {
        // Without an offset of its own, a step's arrow sits 0.1 above the target. The position is
        // read once, so the arrow doesn't follow a moving target.
        _place = target.Transform.Position + (step.HasArrowOffset ? step.ArrowOffset : OFFSET);
        Apply();
    }

    public void Hide()
    {
        _place = null;
        Apply();
    }

    private void Apply()
    {
        if (_arrow.OrNull() is not { } arrow) return;
        // Moved before it is activated, so that it doesn't show up at its previous place.
        if (_place is { } place) arrow.Transform.Position = place;
        arrow.Active = _place != null;
    }
}
