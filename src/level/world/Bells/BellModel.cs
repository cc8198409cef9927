/*
 * Gives a trigger's model the bell type; BellController casts to it to read how long to ring.
 */
namespace Noxel.Location.Model;

public sealed class BellModel : TriggerStateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.BELL;
}
