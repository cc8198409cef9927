namespace Noxel.Location;

/// <summary>Tells when something of its kind comes into its volume, and when it leaves.</summary>
public sealed class TriggerController : WorldObjectController<TriggerModel>
{
    protected override void OnTriggerEnter(Collider other) => Tell(other, TriggerEvent.ENTERED_TRIGGER);

    protected override void OnTriggerExit(Collider other) => Tell(other, TriggerEvent.RELEASED_TRIGGER);

    private void Tell(Collider other, string eventName)
    {
        if (other.Object.Get<IWorldObject>()?.ObjectType == Model.TriggeredObjectType)
            Dispatch(new TriggerEvent(eventName, Model.TriggerType, Model.TriggerId));
    }
}

/// <summary>A corner where one sees nothing without a light.</summary>
public sealed class DarkPlaceController : WorldObjectController<DarkPlaceModel>
{
    protected override void OnTriggerEnter(Collider other) => Tell(other, DarkPlaceEvent.ENTERED_DARK_PLACE);

    protected override void OnTriggerExit(Collider other) => Tell(other, DarkPlaceEvent.RELEASED_DARK_PLACE);

    private void Tell(Collider other, string eventName)
    {
        if (other.Object.Get<IWorldObject>()?.ObjectType == Model.TriggeredObjectType) Dispatch(new DarkPlaceEvent(eventName));
    }
}
