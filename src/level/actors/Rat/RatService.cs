/*
 * Keeps no flag for a full dish but reads it from the state of the dish object, which is looked up
 * in the world by name and then remembered.
 */
namespace Noxel.Location;

/// <summary>Finds the rat's dish, fills it, and knows whether it is full.</summary>
public sealed class RatService : SceneComponent
{
    private const string RatDish = "pfRatDish";

    [Inject] private DefaultTransitionService _defaultTransitionService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private SceneObject? _ratDish;

    public SceneObject? RatDishObject => _ratDish = _ratDish.OrNull() ?? _world.Require().Object.GetChildByPattern(RatDish);

    /// <summary>
    /// False also when there is no dish or it has no StateObjectController, since null never equals
    /// ON.
    /// </summary>
    public bool RatDishFilled => RatDishObject?.Get<StateObjectController>()?.ObjectState == ObjectState.ON;

    public void DishFilled(StateData stateData) => _defaultTransitionService.ChangeCommonState(stateData);

    public void RatDied(StateData stateData) => _defaultTransitionService.ChangeCommonState(stateData);
}
