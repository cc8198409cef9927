/*
 * Keeps a phantom on the spot of ground in the middle of the screen while the player holds a floor
 * tool, and swaps the tool for the real object on request. Each update compares the held tool with
 * _phantomOf, reloads the phantom if they differ, then moves, shows or hides it. The phantom is
 * loaded asynchronously, so it can be null while a tool is held.
 */
namespace Noxel.Location;

/// <summary>Shows where the tool in the player's hand would stand on the floor, and puts it there.</summary>
public sealed class UseToolOnGroundService : GameEventDispatcher
{
    private const float Reach = 2;
    private const string GroundTag = "Ground";

    /// <summary>
    /// One buffer for all ray casts, so that an update allocates no array.
    /// </summary>
    private readonly RayHit[] _nearest = new RayHit[1];
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    [Inject] private ResourceService _resourceService = null!;
    [Inject] private LocationObjectCreateService _createService = null!;
    [Inject] private ToolService _toolService = null!;
    private GroundToolObjectController? _phantomOf;
    private SceneObject? _phantom;
    private SceneObject? _interactObject;

    /// <summary>The tool in the player's hand, if it is one for the floor.</summary>
    public GroundToolObjectController? CurrentTool => _toolService.Tool as GroundToolObjectController;

    public PlayerController? Player => _noxelWorld.Get().OrNull()?.Player;

    public bool CanUseObjectOnGround() => GetGroundPoint() is { } point && IsNearInteractObject(point);

    public void CreateObjectOnGround()
    {
        // The ray is cast afresh for this check, but the place is taken from the phantom, where
        // the last update left it.
        if (CurrentTool is not { } tool || _phantom is not { } phantom || !CanUseObjectOnGround()) return;
        var (world, place) = (_noxelWorld.Require(), new Position(phantom.Transform));
        _createService.CreateObjectByWorldType(tool.ObjectTypeToCreate, place, world.InteractGameObjectsContainer).Done();
        _toolService.Drop();
        world.DestroyThing(tool.Object);
        // Asks CurrentTool again, since the hand has changed. This removes the old phantom at once
        // instead of at the next update.
        ShowPhantomOf(CurrentTool);
        TellWorld();
    }

    protected override void OnUpdate()
    {
        var tool = CurrentTool;
        // Compares references, so a phantom is loaded once per tool, and also when one tool is
        // exchanged for another of the same kind.
        if (!ReferenceEquals(tool, _phantomOf)) ShowPhantomOf(tool);
        if (_phantom is not { } phantom) return;
        var point = GetGroundPoint();
        var shown = point is { } place && IsNearInteractObject(place);
        if (shown) phantom.Transform.Position = point!.Value;
        // The menu is told only when the phantom appears or vanishes, not each time it moves.
        if (shown == phantom.Active) return;
        phantom.Active = shown;
        TellWorld();
    }

    private void ShowPhantomOf(GroundToolObjectController? tool)
    {
        _phantomOf = tool;
        if (_phantom.OrNull() is { } old) Destroy(old);
        (_phantom, _interactObject) = (null, null);
        if (tool == null) return;
        var world = _noxelWorld.Require();
        if (tool.InteractObjectName is { Length: > 0 } name) _interactObject = world.Object.GetChildByPattern(name);
        _resourceService.LoadPrefab(tool.PhantomPrefabName).Done(template =>
        {
            // The hand may have changed during loading. If the player goes from tool A to B and
            // back to A, two loads for A are under way: the first to end creates the phantom, the
            // second finds it there and stops, and B's fails the comparison.
            if (!Alive || _phantomOf != tool || _phantom != null) return;
            _phantom = template.Create(world.Transform);
            // Starts hidden, so the next update that finds a fit place sees a difference, shows it
            // and tells the world.
            _phantom.Active = false;
        });
    }

    private Vector3? GetGroundPoint()
    {
        if (Player is not { } player) return null;
        var ray = player.MainCamera.ScreenRay(new Vector2(Display.Width, Display.Height) / 2);
        // Only the hit in the buffer is judged. If it isn't ground, the result is null, even if
        // ground lies behind it.
        return Physics.Ray(ray.From, ray.Direction, Reach, _nearest) > 0 && _nearest[0].Object.Tag.Contains(GroundTag) ? _nearest[0].Point : null;
    }

    /// <summary>
    /// Without a thing to be near, any ground point passes. Otherwise the limit is inclusive: with
    /// a distance of 1.5, a point 1.5 away passes and one 1.6 away doesn't.
    /// </summary>
    private bool IsNearInteractObject(Vector3 point) => _interactObject.OrNull() is not { } thing
        || Vector3.Distance(thing.Transform.Position, point) <= (CurrentTool?.InteractObjectDistance ?? 0);

    /// <summary>Makes the menu check again what the player can do.</summary>
    private void TellWorld() => _noxelWorld.Require().Dispatch(new WorldObjectEvent(WorldObjectEvent.CHANGED, Object));
}
