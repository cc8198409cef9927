/*
 * Adds an outline material to a renderer while the component is selected. OnStarted requests the
 * material, and both its arrival and a change of Selected lead to Refresh, so the two may come in
 * either order. Refresh builds the list anew from the materials remembered at its first run.
 */
namespace Noxel.Resource.Selection;

/// <summary>Draws an outline around the object's own mesh, or a lamp's shade, while it is selected.</summary>
public sealed class MaterialSelectionComponent : SceneComponent, ISelectionComponent
{
    private const string SelectMaterial = "Shader/ShaderGraph/mtOutlineSelectedFinal@embeded";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<MaterialSelectionComponent>();

    [Inject] private ResourceService _resourceService = null!;
    private Renderer? _renderer;
    private IReadOnlyList<Material>? _materials;
    private Material? _outline;
    private bool _selected;

    public SceneObject? TargetParent { get; set; }

    public bool Selected
    {
        get => _selected;
        set
        {
            // A disabled component ignores the assignment, whether true or false, and keeps its
            // last look.
            if (!Enabled || _selected == value) return;
            _selected = value;
            Refresh();
        }
    }

    protected override void OnStarted()
    {
        this.Inject();
        _resourceService.LoadResource<Material>(SelectMaterial).Done(
            material =>
            {
                _outline = material;
                if (_selected && Alive) Refresh();
            },
            error => _logger.Warn("The outline is missing", error));
    }

    private void Refresh()
    {
        _renderer ??= Object.Get<Renderer>() ?? Object.Get<Light>()?.Shade ?? throw new InvalidOperationException($"{Name} has nothing to outline");
        // Remembered before an outline is ever added, so that deselecting restores the plain list
        // and repeated selections don't pile up outlines.
        _materials ??= _renderer.Materials;
        _renderer.Materials = _selected && _outline != null ? [.. _materials, _outline] : _materials;
    }
}
