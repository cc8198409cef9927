/*
 * Waits until the toy has been selected once, then counts how long it stays behind the player's
 * camera at a middling distance, and plays its clap a single time.
 */
namespace Noxel.Location;

/// <summary>A toy that claps once behind the player's back, after he has looked at it.</summary>
[Needs(typeof(SoundExtensionComponent))]
public sealed class ClappingToy : SceneComponent
{
    private const float Patience = 2, Nearest = 1.5f, Farthest = 7;

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private SelectService _selectService = null!;
    private float _unwatched;
    private bool _seen, _clapped;

    protected override void OnStarted()
    {
        AppContext.Inject(this);
        _listening.To<SelectEvent>(_selectService, SelectEvent.SELECTED, evt => _seen |= evt.LocationObject.Target == Object);
    }

    protected override void OnUpdate()
    {
        if (!_seen || _clapped || _world.Get().OrNull()?.Player is not { } player) return;
        var eyes = player.MainCameraContainer.Transform;
        var way = Transform.Position - eyes.Position;
        // The vector runs from the eyes to the toy, so a negative dot product means it is behind
        // them. Turning round or leaving the range resets the count: the two seconds must be
        // unbroken.
        _unwatched = Vector3.Dot(eyes.Forward, way) < 0 && way.Length() is > Nearest and < Farthest ? _unwatched + Clock.Delta : 0;
        if (_unwatched < Patience) return;
        _clapped = true;
        Object.Get<SoundExtensionComponent>()!.PlaySound("Audio/Sound/ToyClap");
    }

    protected override void OnDestroyed() => _listening.End();
}
