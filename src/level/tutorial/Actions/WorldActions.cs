/*
 * Acts on things in the house for a tutorial step: marks them by a material or the usual outline,
 * closes a door, or puts an arrow at a target. Most lookups by name happen in Execute, but the
 * arrow finds its target in Configure. Marks are undone in DoDestroy, where
 * TutorialSelectObjectAction uses the pairs that it stored in Execute. Arrow actions share one
 * arrow through TutorialWorldArrowManager, so it can pass from step to step. Materials and arrows
 * load asynchronously, and their callbacks first check whether they are still wanted.
 */
namespace Noxel.Tutorial;

/// <summary>Marks a thing by a material that is drawn over it.</summary>
public sealed class TutorialSelectObjectAction : TutorialStepAction
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialSelectObjectAction>();

    /// <summary>
    /// Each pair sits on the same object: the usual component, switched off during the step, and
    /// the tutorial's own one, which DoDestroy must remove again.
    /// </summary>
    private readonly List<(MaterialSelectionComponent Usual, TutorialSelectComponent Own)> _selected = [];
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private string _target = "";
    private string? _material;

    public override void Configure(TutorialActionDescriptor descriptor)
    {
        (_target, _material) = (descriptor.Require("target"), descriptor.GetValue("material"));
        if (string.IsNullOrEmpty(_material)) _logger.Warn("Material can't be emmpty");
        else WaitWorldObjectByPattern(_target);
    }

    public override void Execute()
    {
        var target = _world.Require().GetObjectByName(_target) ?? throw new InvalidOperationException($"The house has no '{_target}'");
        foreach (var usual in target.AllInChildren<MaterialSelectionComponent>())
        {
            // Switched off first, so that the usual selection and the tutorial's mark aren't both
            // at work on the same thing.
            usual.Enabled = false;
            var own = usual.Object.Add<TutorialSelectComponent>();
            own.Select(_material + BUNDLE_NAME);
            _selected.Add((usual, own));
        }
    }

    public override string ToString() => $"TutorialSelectObjectAction(target= {_target})";

    protected override void DoDestroy()
    {
        // A thing may vanish during the step. Its own component is then no longer alive, and the
        // pair is skipped.
        foreach (var (usual, own) in _selected.Where(pair => pair.Own.Alive))
        {
            // The order matters: the default materials go back while the component still exists,
            // and the usual selection is enabled only after that.
            own.Deselect();
            EngineObject.Destroy(own);
            usual.Enabled = true;
        }
    }
}

/// <summary>Lives on a thing for as long as the tutorial marks it.</summary>
public sealed class TutorialSelectComponent : SceneComponent
{
    [Inject] private ResourceService _resourceService = null!;
    private Renderer _renderer = null!;
    private IReadOnlyList<Material> _defaultMaterials = [];
    private bool _selected;

    /// <summary>
    /// Saves the present materials before loading, since Deselect restores exactly this list. A
    /// thing with materials A and B is drawn with A, B and the new one, and gets A and B back.
    /// </summary>
    public void Select(string materialName)
    {
        _renderer = Object.Get<Renderer>() ?? throw new InvalidOperationException($"{Name} has nothing to mark");
        (_defaultMaterials, _selected) = (_renderer.Materials, true);
        _resourceService.LoadResource<Material>(materialName).Done(
            material =>
            {
                // Loading may finish after Deselect or after the thing is gone; the material must
                // not be added then.
                if (_selected && Alive) _renderer.Materials = [.. _defaultMaterials, material];
            },
            _ => { });
    }

    /// <summary>
    /// Needs an earlier Select, which sets the renderer and the saved list. Clearing _selected also
    /// keeps a material that is still loading from being added later.
    /// </summary>
    public void Deselect()
    {
        _selected = false;
        _renderer.Materials = _defaultMaterials;
    }

    /// <summary>
    /// The component is made by Object.Add, so it asks for its own injection. Select needs the
    /// resource service right after that.
    /// </summary>
    protected override void OnCreated() => AppContext.Inject(this);
}

/// <summary>Draws the usual outline around a thing, even if the player doesn't look at it.</summary>
public sealed class TutorialMaterialSelectionAction : TutorialStepAction
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialMaterialSelectionAction>();

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private string _target = "";
    private MaterialSelectionComponent? _outline;

    public override void Configure(TutorialActionDescriptor descriptor)
    {
        _target = descriptor.Require("target");
        WaitWorldObjectByPattern(_target);
    }

    public override void Execute()
    {
        var target = _world.Require().GetObjectByName(_target) ?? throw new InvalidOperationException($"The house has no '{_target}'");
        // Takes a single component below the target, whereas TutorialSelectObjectAction marks all
        // of them.
        _outline = target.InChildren<MaterialSelectionComponent>();
        if (_outline == null) _logger.Warn("Material Selection Component doesn't exists in " + _target);
        else _outline.Selected = true;
    }

    protected override void DoDestroy()
    {
        if (_outline.OrNull() is { } outline) outline.Selected = false;
    }
}

/// <summary>
/// Closes a door once and leaves it so: nothing is undone when the step ends. A missing name or
/// door gives a warning instead of an exception.
/// </summary>
public sealed class TutorialCloseDoorAction : TutorialStepAction
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialCloseDoorAction>();

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private string? _target;

    public override void Configure(TutorialActionDescriptor descriptor) => _target = descriptor.GetValue("target");

    public override void Execute()
    {
        if (string.IsNullOrEmpty(_target)) _logger.Warn("target is null or empty");
        else if (_world.Require().GetObjectByName(_target)?.InChildren<DoorController>() is { } door) door.Close(needDispatchNoizeLevel: true);
        else _logger.Warn("Door doesn't exists");
    }

    public override string ToString() => "TutorialCloseDoorAction targt = " + _target;
}

/// <summary>Keeps the tutorial's only arrow in the house, which may stay from one step to the next.</summary>
public sealed class TutorialWorldArrowManager
{
    private SceneObject? _arrow;

    public void AddArrow(SceneObject arrow) => _arrow = arrow;

    public void RemoveArrow()
    {
        EngineObject.Destroy(_arrow);
        _arrow = null;
    }

    /// <summary>
    /// An arrow that was destroyed elsewhere counts as none, so the next action creates a new one.
    /// </summary>
    public SceneObject? GetArrow() => _arrow.OrNull();
}

/// <summary>
/// Puts an arrow at a target in the house. With needDestroy=false the arrow outlives the step, and
/// a later arrow action takes it over.
/// </summary>
public sealed class TutorialWorldArrowAction : TutorialStepAction
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialWorldArrowAction>();

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private LocationObjectCreateService _createService = null!;
    [Inject] private TutorialService _tutorialService = null!;
    [Inject] private TutorialWorldArrowManager _arrowManager = null!;
    private string _prefab = "";
    private SceneObject? _target, _arrow;
    private Vector3 _positionOffset, _rotationOffset;
    private bool _needDestroy;

    public override void Configure(TutorialActionDescriptor descriptor)
    {
        var target = descriptor.Require("target");
        _prefab = descriptor.Require("prefab") + BUNDLE_NAME;
        // Looked up already here, so the world must exist by now. No wait is queued: a missing
        // target doesn't hold the step back, and Execute then does nothing.
        _target = _world.Require().GetObjectByName(target);
        if (_target == null) _logger.Warn("Target not found for arrow. " + target);
        (_positionOffset, _rotationOffset) = (descriptor.GetVector("positionOffset"), descriptor.GetVector("rotationOffset"));
        _needDestroy = descriptor.GetFlag("needDestroy") ?? true;
    }

    public override void Execute()
    {
        if (_target.OrNull() is not { } target) return;
        _arrow = _arrowManager.GetArrow();
        // An arrow left by an earlier step stays where it is, without this action's prefab or
        // offsets. Since _arrow now refers to it, this step's needDestroy decides whether it goes.
        if (_arrow != null) return;
        _createService.CreateObjectWithOutController(_prefab, new Position(target.Transform), _tutorialService.TutorialWorldContainer, worldPositionStays: false)
            .Done(OnArrowCreated);
    }

    public override string ToString() => $"TutorialWorldArrowAction(prefab={_prefab}, offset={_positionOffset} target{_target?.Name})";

    protected override void DoDestroy()
    {
        // A step that never got an arrow leaves the manager alone.
        if (_arrow != null && _needDestroy) _arrowManager.RemoveArrow();
        _arrow = null;
    }

    private void OnArrowCreated(SceneObject arrow)
    {
        if (Destroyed)
        {
            EngineObject.Destroy(arrow);
            return;
        }
        _arrow = arrow;
        // The position offset is added, but the rotation is replaced: (0, 2, 0) moves the arrow by
        // 2 along Y from where it was created, while rotationOffset is its final rotation in Euler
        // angles.
        arrow.Transform.Position += _positionOffset;
        arrow.Transform.Rotation = Angles.FromEuler(_rotationOffset.X, _rotationOffset.Y, _rotationOffset.Z);
        _arrowManager.AddArrow(arrow);
    }
}
