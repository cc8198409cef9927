/*
 * Turns the engine's enter and leave callbacks of volumes into events or sounds. The first two
 * controllers compare the type of the object with the one their model awaits and dispatch an event
 * for both directions. SoundTriggerController reacts to the player's entry alone and leaves it to
 * chance whether a sound is heard.
 */
namespace Noxel.Location;

/// <summary>Dispatches an event when an object of the awaited kind enters or leaves the volume.</summary>
public sealed class TriggerController : WorldObjectController<TriggerModel>
{
    protected override void OnTriggerEnter(Collider other) => Tell(other, TriggerEvent.ENTERED_TRIGGER);

    protected override void OnTriggerExit(Collider other) => Tell(other, TriggerEvent.RELEASED_TRIGGER);

    private void Tell(Collider other, string eventName)
    {
        // An object without an IWorldObject yields null here, which equals no type, so it is
        // ignored.
        if (other.Object.Get<IWorldObject>()?.ObjectType == Model.TriggeredObjectType)
            Dispatch(new TriggerEvent(eventName, Model.TriggerType, Model.TriggerId));
    }
}

/// <summary>A corner in which the player sees nothing without a flashlight.</summary>
public sealed class DarkPlaceController : WorldObjectController<DarkPlaceModel>
{
    protected override void OnTriggerEnter(Collider other) => Tell(other, DarkPlaceEvent.ENTERED_DARK_PLACE);

    protected override void OnTriggerExit(Collider other) => Tell(other, DarkPlaceEvent.RELEASED_DARK_PLACE);

    private void Tell(Collider other, string eventName)
    {
        if (other.Object.Get<IWorldObject>()?.ObjectType == Model.TriggeredObjectType) Dispatch(new DarkPlaceEvent(eventName));
    }
}

/// <summary>A place that may creak or whisper when the player comes by.</summary>
[Needs(typeof(SoundExtensionComponent))]
public sealed class SoundTriggerController : WorldObjectController<SoundTriggerModel>
{
    private const float CrouchingVolume = 0.3f;

    [InjectComponent] private SoundExtensionComponent _soundExtensionComponent = null!;
    private bool _playSoundEnabled;

    public override void Init(SoundTriggerModel model)
    {
        base.Init(model);
        this.InjectComponents();
        // Set last, so PlaySound does nothing until the sound component has been injected.
        _playSoundEnabled = true;
    }

    public void PlaySound()
    {
        // With a probability of 0.25, a roll of 0.2 plays the sound and 0.6 doesn't. A failed roll
        // returns before PlayOnce is looked at, so the next visit gets another chance.
        if (!_playSoundEnabled || Model.SoundPath.Length == 0 || Rng.Between(0f, 1f) > Model.ProbabilityPlaySound) return;
        _soundExtensionComponent.PlaySound(Model.SoundPath);
        if (Model.PlayOnce) _playSoundEnabled = false;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.Object.Get<PlayerController>() is not { } player) return;
        // Set at each entry, because a crouching visit leaves the source at the low volume. The
        // object must carry a SoundSource, or this throws.
        Object.Get<SoundSource>()!.Volume = player.Mode == PlayerMode.SIT ? CrouchingVolume : 1;
        PlaySound();
    }
}
