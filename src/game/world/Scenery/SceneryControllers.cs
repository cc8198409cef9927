/*
 * Controls scenery that answers to the player's presence: places that make a sound, things that
 * fall over, and heads that turn. The first two act when a collider with a PlayerController enters
 * their trigger, while the head checks its state in every update. Init has to run before any of
 * this, as it stores the model, fetches the components and notes where a falling thing stood.
 */
using System.Numerics;
using Engine;
using IoC.Attribute;
using IoC.Extension;
using Noxel.Core.Service;
using Noxel.Location.Event;
using Noxel.Location.Model;
using Noxel.Player;
using Noxel.Resource.Sound;

namespace Noxel.Location;

/// <summary>A place that may creak or whisper when the player comes by.</summary>
[Needs(typeof(SoundExtensionComponent))]
public sealed class SoundTriggerController : WorldObjectController<SoundTriggerModel>
{
    [InjectComponent] private SoundExtensionComponent _soundExtensionComponent = null!;
    private bool _playSoundEnabled;

    public override void Init(SoundTriggerModel model)
    {
        base.Init(model);
        this.InjectComponents();
        _playSoundEnabled = true;
    }

    public void PlaySound()
    {
        // An empty path ends it before any draw. With a probability of 0.25, a draw of 0.2 plays
        // the sound and one of 0.3 does not.
        if (!_playSoundEnabled || Model.SoundPath.Length == 0 || Rng.Between(0f, 1f) > Model.ProbabilityPlaySound) return;
        _soundExtensionComponent.PlaySound(Model.SoundPath);
        // Only a sound that was played uses up the single chance; after a failed draw the next
        // visit may still play it.
        if (Model.PlayOnce) _playSoundEnabled = false;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.Object.Get<PlayerController>() != null) PlaySound();
    }
}

/// <summary>Falls when the player brushes it, and may stand again later.</summary>
public sealed class DroppingObjectController : WorldObjectController<DroppingObjectModel>
{
    [InjectComponent] private Body _rigidbody = null!;
    [InjectComponent] private SoundExtensionComponent _soundExtensionComponent = null!;
    [Inject] private TimerService _timerService = null!;
    private Vector3 _defaultPosition;
    private Quaternion _defaultRotation;
    private bool _dropped;

    /// <summary>Set for a saved game: its time to stand up again begins anew.</summary>
    public bool Dropped
    {
        get => _dropped;
        set
        {
            _dropped = value;
            // False only clears the mark; it neither moves the thing nor stops a running timer.
            if (!value) return;
            // One that was saved in mid-air falls on.
            (_rigidbody.Kinematic, _rigidbody.Gravity) = (false, true);
            if (Model.RestoreDefault) Restore();
        }
    }

    public override void Init(DroppingObjectModel model)
    {
        base.Init(model);
        this.InjectComponents();
        SaltName();
        // Keeps the thing in place until the player enters the trigger.
        _rigidbody.Kinematic = true;
        (_defaultPosition, _defaultRotation) = (Transform.Position, Transform.Rotation);
    }

    public void Drop(SceneObject player)
    {
        _rigidbody.Gravity = true;
        // The direction is not normalized, so distance counts as well: 0.5 away with a power of 10
        // gives a force of 5, and 1 away gives 10.
        _rigidbody.AddForce(FindRightDirection(player) * Model.DroppingPower);
        Dispatch(new NoizeEvent(NoizeEvent.SOUNDED, Model.NoizeLevel, Transform.Position));
    }

    public Vector3 FindRightDirection(SceneObject player) => Transform.Position - player.Transform.Position;

    public void Restore() => _timerService.Wait(Model.RestoreTime).Done(() =>
    {
        // The thing may be destroyed while the timer runs.
        if (!Alive) return;
        (Transform.Position, Transform.Rotation) = (_defaultPosition, _defaultRotation);
        // From here on, the next touch plays the sound and starts the timer again.
        _dropped = false;
    });

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.Object.Get<PlayerController>() == null) return;
        // Forces do not move a kinematic body, so it is released before Drop pushes it.
        _rigidbody.Kinematic = false;
        Drop(other.Object);
        // A thing already down is pushed and heard by the world again, but does not play its sound
        // or start a second timer.
        if (_dropped) return;
        if (Model.HasSound) _soundExtensionComponent.PlaySound(Model.SoundName);
        Dropped = true;
    }
}

public sealed class DecorController : WorldObjectController<DecorModel>
{
    public override void Init(DecorModel model)
    {
        base.Init(model);
        SaltName();
    }
}

/// <summary>A head that follows the player with its eyes.</summary>
public sealed class TrackingHeadController : DistanceStateObjectController
{
    private TrackingHeadModel _model = null!;

    public override void Init(StateModel model)
    {
        // Set before base.Init, so that the typed model is there for whatever runs from it.
        _model = (TrackingHeadModel)model;
        base.Init(model);
    }

    protected override void OnUpdate()
    {
        // The base goes first, so a change of state it makes counts in this same update.
        base.OnUpdate();
        if (_model.TrackingEnable && ObjectState == _model.ReactTrackingState && Player is { } player)
            _model.TrackingObject?.Transform.LookAt(player.MainCameraContainer.Transform.Position);
    }
}
