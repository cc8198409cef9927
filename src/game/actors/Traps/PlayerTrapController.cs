/*
 * Covers a trap's way from the player's hand to the monster's foot. PlayerTrapToolService turns
 * the held tool into a trap object in the world, and PlayerTrapController waits there for a
 * monster to step in. The trap goes to CLOSE when it springs and to BROKEN once the stun has
 * resolved with true.
 */
using Engine;
using IoC.Attribute;
using IoC.Util;
using Noxel.Core.Model;
using Noxel.Descriptor;
using Noxel.Descriptor.Stun;
using Noxel.Location.Model;
using Noxel.Monster;
using Noxel.Session.Service;

namespace Noxel.Location;

/// <summary>The player's trap: stuns the monster once.</summary>
public sealed class PlayerTrapController : StateObjectController
{
    private const string STUN_ID = "playerTrap";

    [Inject] private DescriptorCollection<StunDescriptor> _stunDescriptor = null!;

    public int StunTime => _stunDescriptor.Require(STUN_ID).Duration;

    /// <summary>It has sprung.</summary>
    public bool Activated { get; set; }

    protected override void OnTriggerEnter(Collider other)
    {
        // Anything but a monster passes, and one that is already stunned doesn't use up the trap.
        if (Activated || other.Object.Get<MonsterController>() is not { Stunned: false } monster) return;
        var stunned = monster.HitByTrap(StunTime);
        Activated = true;
        ChangeState(Object.Name, ObjectState.CLOSE);
        stunned.Done(held =>
        {
            // The stun ends later, when the trap may be gone, hence the check of Alive. If it
            // resolves with false, the trap stays in CLOSE.
            if (held && Alive) ChangeState(Object.Name, ObjectState.BROKEN);
        });
    }
}

/// <summary>Sets the trap that the player holds before his feet.</summary>
public sealed class PlayerTrapToolService
{
    private const string TRAP_PREFAB_ID = "playerTrap";

    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    [Inject] private LocationObjectCreateService _createService = null!;
    [Inject] private ToolService _toolService = null!;

    public IToolController? TrapTool => _toolService.Tool;

    public void ChargeTrap()
    {
        // Without a tool in hand nothing happens.
        if (TrapTool is not { } tool) return;
        var world = _noxelWorld.Require();
        var player = world.Player!;
        var ahead = player.MainCameraContainer.Transform.Forward;
        // Only the sideways part of the view counts, so the trap lies at the height of the
        // player's position. It isn't stretched back to full length: looking along (0, -0.8, 0.6)
        // puts the trap 0.6 ahead, not 1.
        var place = player.Transform.Position + ahead with { Y = 0 };
        _createService.CreateObjectByPrefabId(LocationObject.LocationObjectBuilder.Create()
            .SetPrefabId(TRAP_PREFAB_ID)
            .SetContainer(world.InteractGameObjectsContainer)
            .SetPosition(new Position(place.X, place.Y, place.Z))
            .SetWorldPosition(true)
            .Build()).Done();
        _toolService.DestroyTool(tool);
    }
}
