/*
 * Registers controllers for things that move by themselves, and gives their models the matching
 * types. The two animation types share one controller class and differ only in their ObjectType.
 */
namespace Noxel.Location.Model;

/// <summary>Jump scares: things that move by themselves when the player comes near.</summary>
internal static class MovingThings
{
    public static readonly ControllerData[] Rows =
    [
        ControllerData.State<JumpingClownController>(WorldObjectType.JUMPING_CLOWN),
        ControllerData.State<TriggerStateObjectObjectController>(WorldObjectType.DROPPING_ANIMATION_OBJECT),
        ControllerData.State<TriggerStateObjectObjectController>(WorldObjectType.TRIGGER_ANIMATION_OBJECT),
    ];
}

/// <summary>
/// Needs this base class, because the Init that JumpingClownController inherits casts its model to
/// DistanceStateObjectModel and reads the distance steps from it.
/// </summary>
public sealed class JumpingClownModel : DistanceStateObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.JUMPING_CLOWN;
}

/// <summary>The game doesn't use this class.</summary>
public sealed class DroppingAnimationObjectModel : TriggerStateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.DROPPING_ANIMATION_OBJECT;
}

public sealed class TriggerAnimationObjectModel : TriggerStateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.TRIGGER_ANIMATION_OBJECT;
}
