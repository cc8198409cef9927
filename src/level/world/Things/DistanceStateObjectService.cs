namespace Noxel.Location;

/// <summary>Changes the state of things that react to the player's distance. They make no noise when they switch off.</summary>
public sealed class DistanceStateObjectService
{
    [Inject] private DefaultTransitionService _defaultTransitionService = null!;

    public void ChangeDistanceState(StateData stateData)
    {
        var controller = _defaultTransitionService.Change(stateData);
        if (stateData.ObjectState != ObjectState.OFF) controller.DispatchNoizeLevel();
    }
}
