namespace Noxel.Location;

/// <summary>Changes of things that watch how near the player is. They fall asleep without a sound.</summary>
public sealed class DistanceStateObjectService
{
    [Inject] private DefaultTransitionService _defaultTransitionService = null!;

    public void ChangeDistanceState(StateData stateData)
    {
        var controller = _defaultTransitionService.Change(stateData);
        if (stateData.ObjectState != ObjectState.OFF) controller.DispatchNoizeLevel();
    }
}
