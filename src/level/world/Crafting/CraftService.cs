/*
 * Wraps the general creation of objects for workbenches: the new tool is placed at a world
 * position inside the given container, and the caller gets it through the promise.
 */
namespace Noxel.Location;

/// <summary>Creates the tools that are made at workbenches, and announces them.</summary>
public sealed class CraftService : GameEventDispatcher
{
    [Inject] private LocationObjectCreateService _createService = null!;
    [Inject] private DefaultTransitionService _defaultTransitionService = null!;

    public IPromise<SceneObject> CreateCraftedObject(string prefabId, Position craftedObjectPosition, SceneObject container) =>
        _createService.CreateObjectByPrefabId(LocationObject.LocationObjectBuilder.Create()
            .SetPrefabId(prefabId)
            .SetContainer(container)
            .SetPosition(craftedObjectPosition)
            .SetWorldPosition(true)
            .Build())
            .Then(crafted =>
            {
                // Reached only if creation succeeded. It runs before the caller's own handler, so
                // CraftController.Crafted is still false when the event goes out.
                Dispatch(new CraftEvent(CraftEvent.CRAFTED, prefabId));
                return crafted;
            });

    public void CraftObject(StateData stateData) => _defaultTransitionService.ChangeCommonState(stateData);
}
