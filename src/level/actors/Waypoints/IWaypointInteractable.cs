namespace Noxel.Monster;

/// <summary>What the monster can do something with when it comes to a waypoint: doors and hiding places.</summary>
public interface IWaypointInteractable
{
    bool CanAiInteract();
    void AiInteract(Position monsterPosition);
}
