/*
 * Lets the player set a held tool down on the floor as a new world object, with a phantom that
 * shows the place beforehand. Tool events choose the current tool and load its phantom, and
 * OnUpdate moves the phantom to the point in the middle of the screen while that place is allowed.
 * CreateObjectOnGround then puts the real object where the phantom stands and clears the tool.
 * Init must run first, as it connects the tool events.
 */
using System.Numerics;
using DereDud.World.Event;
using Engine;
using IoC.Attribute;
using IoC.Util;
using Noxel.Core.Model;
using Noxel.Location.Event;
using Noxel.Player;
using Noxel.Session.Service;
using ZelkCommons.Event;
using ZelkCommons.Extension;
using ZelkCommons.Resources;

namespace Noxel.Location;

/// <summary>Shows where the held thing would stand on the floor, and puts it there.</summary>
public sealed class UseToolOnGroundService : GameEventDispatcher, IWorldServiceInitiable
{
    private const float Reach = 2;
    private const string GROUND_TAG = "Ground";

    /// <summary>
    /// Room for a single hit, used again at each ray, so its content counts only right after a hit.
    /// </summary>
    private readonly RayHit[] _nearest = new RayHit[1];
    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    [Inject] private ResourceService _resourceService = null!;
    [Inject] private LocationObjectCreateService _createService = null!;
    [Inject] private ToolService _toolService = null!;
    private GroundToolObjectController? _currentTool;
    private SceneObject? _phantom;
    private SceneObject? _interactObject;
    private bool _phantomShown;

    public GroundToolObjectController? CurrentTool
    {
        get => _currentTool;
        private set
        {
            _currentTool = value;
            // Without a tool there is nothing to preview, so the phantom goes along with it.
            if (value == null) RemovePhantom();
        }
    }

    public PlayerController? Player => _noxelWorld.Get()?.Player;

    public void Init()
    {
        _listening.To<ToolEvent>(_toolService, ToolEvent.TOOK, evt => OnToolTaken(evt.Tool?.Target.Get<GroundToolObjectController>()));
        _listening.To<ToolEvent>(_toolService, ToolEvent.SELECTED, evt => OnToolTaken(evt.Tool?.Target.Get<GroundToolObjectController>()));
        _listening.To<ToolEvent>(_toolService, ToolEvent.DROPPED, _ => CurrentTool = null);
        _listening.To<ToolEvent>(_toolService, ToolEvent.USED, _ => CurrentTool = null);
    }

    public bool CanUseObjectOnGround() => GetGroundPoint() is { } point && IsNearInteractObject(point);

    public void CreateObjectOnGround()
    {
        if (CurrentTool is not { } tool || _phantom.OrNull() is not { } phantom || !CanUseObjectOnGround()) return;
        // The place is read before the phantom is destroyed in the next line.
        var place = new Position(phantom.Transform);
        RemovePhantom();
        _createService.CreateObjectByWorldType(tool.ObjectTypeToCreate, place, _noxelWorld.Require().InteractGameObjectsContainer).Done();
        Destroy(tool.Object);
        _toolService.Drop();
        CurrentTool = null;
        _interactObject = null;
        // Needed here because OnUpdate returns early without a tool and would not report the
        // change.
        TellWorld();
    }

    protected override void OnUpdate()
    {
        if (CurrentTool == null) return;
        var point = GetGroundPoint();
        // False until the phantom has loaded, and whenever the point is missing or too far from
        // the thing it belongs to.
        var shown = _phantom.OrNull() != null && point is { } place && IsNearInteractObject(place);
        if (shown) _phantom!.Transform.Position = point!.Value;
        // The position follows in every update, but the visibility and the message to the world
        // change only when the answer does.
        if (shown == _phantomShown) return;
        _phantomShown = shown;
        if (_phantom.OrNull() is { } phantom) phantom.Active = shown;
        TellWorld();
    }

    protected override void OnDestroyed() => _listening.End();

    private void OnToolTaken(GroundToolObjectController? tool)
    {
        if (tool == null) return;
        CurrentTool = tool;
        RemovePhantom();
        _resourceService.LoadPrefab(tool.PhantomPrefabName).Done(template =>
        {
            // Loading may end after the player has changed tools; a phantom for the former tool is
            // then not created.
            if (!Alive || CurrentTool != tool) return;
            // The same tool may be reported as both taken and selected, which loads twice; the
            // second phantom replaces the first.
            RemovePhantom();
            _phantom = template.Create(_noxelWorld.Require().Transform);
            _phantom.Active = false;
        });
        // Without a name there is no such thing to be near, and any point on the ground within
        // reach will do.
        _interactObject = tool.InteractObjectName is { } name ? _noxelWorld.Require().Object.GetChildByPattern(name) : null;
    }

    private void RemovePhantom()
    {
        if (_phantom.OrNull() is { } phantom)
        {
            phantom.Active = false;
            Destroy(phantom);
        }
        _phantom = null;
        _phantomShown = false;
    }

    private Vector3? GetGroundPoint()
    {
        if (Player is not { } player) return null;
        // Half the display size is the middle of the screen: 1920 by 1080 gives 960, 540.
        var ray = player.MainCamera.ScreenRay(new Vector2(Display.Width, Display.Height) / 2);
        // Only the one stored hit is looked at; if its tag does not contain Ground, there is no
        // point.
        return Physics.Ray(ray.From, ray.Direction, Reach, _nearest) > 0 && _nearest[0].Object.Tag.Contains(GROUND_TAG) ? _nearest[0].Point : null;
    }

    private bool IsNearInteractObject(Vector3 point) =>
        _interactObject.OrNull() is not { } thing || Vector3.Distance(thing.Transform.Position, point) <= CurrentTool!.InteractObjectDistance;

    private void TellWorld() => _noxelWorld.Get()?.Dispatch(new WorldObjectEvent(WorldObjectEvent.CHANGED, Object));
}
