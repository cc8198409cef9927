/*
 * Turns a set of tools into a new one at a workbench. Init looks up the recipe and adds a
 * CraftIngredientController to the bench for each ingredient's place. Use then fills one place per
 * call, and once none is empty, Craft changes the bench's state. From there either Craft itself or
 * the animation calls OnCreateCraftedObject and OnDestroyCraftIngredients, and CraftService does
 * the actual creation.
 */
namespace Noxel.Location;

/// <summary>A workbench. The player puts tools into its places, and gets a new tool made of them.</summary>
public sealed class CraftController : SelectableStateObjectController, IToolUsable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<CraftController>();

    [InjectComponent] private SoundExtensionComponent _sound = null!;
    [Inject] private CraftService _craftService = null!;
    [Inject] private CraftDescriptor _craftDescriptor = null!;
    private CraftModel _model = null!;
    private CraftItemDescriptor _item = null!;
    private bool _making;

    public List<CraftIngredientController> Ingredients { get; set; } = [];

    /// <summary>Whether the new tool exists. If the game is saved before that, the tool is made after loading.</summary>
    public bool Crafted { get; set; }

    public override void Init(StateModel model)
    {
        this.InjectComponents();
        _model = (CraftModel)model;
        base.Init(model);
        // The recipe is matched by the bench's own id, so a bench without an entry in the
        // descriptor fails here, while loading, and not at first use.
        _item = _craftDescriptor.CraftItems.Find(item => item.Id == ObjectId)
            ?? throw new InvalidOperationException($"Nothing can be made at {ObjectId}");
        foreach (var ingredient in _item.Ingredients)
        {
            // An ingredient whose place isn't found gets no controller, so the check for a full
            // bench doesn't wait for it.
            if (Object.GetChildByPattern(ingredient.Container!) is not { } spot) continue;
            var controller = spot.Add<CraftIngredientController>();
            controller.Init(ingredient.Id!);
            Ingredients.Add(controller);
        }
    }

    public bool CanUseTool(IToolController tool) => FreeSpot(tool) != null;

    public void Use(IToolController tool)
    {
        // Takes the first empty place for this tool's id. If a recipe needs the same tool twice,
        // the first call fills one place and the second call the other.
        if (FreeSpot(tool) is not { } spot) return;
        spot.AddIngredientObject(tool);
        if (_item.Ingredients.Find(ingredient => ingredient.Id == tool.ToolId)?.Sound is { } sound) _sound.PlaySound(sound);
        if (Ingredients.TrueForAll(ingredient => !ingredient.IsEmpty())) Craft();
        Dispatch(new UseToolEvent(UseToolEvent.TOOL_USED));
    }

    /// <summary>Called by the animation of some workbenches.</summary>
    public void OnCreateCraftedObject()
    {
        if (Crafted || _making) return;
        // Creation ends later, and Crafted turns true only then. Until that time this flag stops a
        // second call from making another tool; a failure clears it so that a later call can try
        // again.
        _making = true;
        var container = _model.TargetObjectContainer!;
        _craftService.CreateCraftedObject(_item.PrefabId!, new Position(container.Transform), container).Done(_ => Crafted = true, error =>
        {
            _making = false;
            _logger.Error($"{Name} couldn't create its item", error);
        });
    }

    /// <summary>Called by the animation of some workbenches.</summary>
    public void OnDestroyCraftIngredients() => Ingredients.ForEach(ingredient => ingredient.DestroyIngredientObject());

    private CraftIngredientController? FreeSpot(IToolController tool) =>
        Ingredients.Find(ingredient => ingredient.ToolId == tool.ToolId && ingredient.IsEmpty());

    private void Craft()
    {
        ChangeState(Object.Name, _model.CraftState);
        // Here the animation started by the new state makes the remaining calls, at the moments
        // that suit the picture.
        if (_model.HasCraftAnimatorEvent) return;
        OnCreateCraftedObject();
        if (_model.RemoveAfterCraft) OnDestroyCraftIngredients();
    }
}

/// <summary>The place for one tool on a workbench.</summary>
public sealed class CraftIngredientController : SceneComponent
{
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private SceneObject _attachPoint = null!;

    public string ToolId { get; set; } = "";
    public IToolController? IngredientObject { get; set; }

    public void Init(string id)
    {
        AppContext.Inject(this);
        ToolId = id;
        // The first child of the place holds the tool, so the place must have at least one child.
        _attachPoint = Object.Children[0];
    }

    public bool IsEmpty() => IngredientObject == null;

    public void AddIngredientObject(IToolController tool)
    {
        IngredientObject = tool;
        tool.SetToolMode(_attachPoint);
        // A tool that lies in its place can't be selected any more.
        tool.SelectEnabled = false;
    }

    public void DestroyIngredientObject()
    {
        // Does nothing for an empty place, so repeated calls are harmless.
        if (IngredientObject is not { } tool) return;
        tool.Target.Active = false;
        _world.Require().DestroyThing(tool.Target);
        IngredientObject = null;
    }
}
