/*
 * Moves the player's camera toward a place and a tilt over a set time. Init waits for the player's
 * INITED event and keeps his main camera, so the Play methods can't work before that event. They
 * end in PlayCameraAnimation, which hands a step to the timer, and OnUpdate ticks that timer with
 * the frame's time. The promise returned is the timer's own.
 */
namespace Noxel.Player.Effects;

/// <summary>Moves the player's view in scenes: falls, jumps, ladders. The view comes near its goal and stays there.</summary>
public sealed class CameraEffectService : SceneComponent, IWorldServiceInitiable
{
    private static readonly Vector3 _dieCameraPosition = new(0, 0.5f, 0);
    private static readonly Vector3 _dieCameraRotation = new(-45, 0, 45);
    private static readonly Vector3 _jumpCameraRotation = new(30, 0, 0);
    private static readonly Vector3 _lookDownCameraRotation = new(60, 0, 0);
    private static readonly Vector3 _climbUpCameraRotation = new(30, 0, 0);
    private static readonly Vector3 _lookBackCameraRotation = new(0, 180, 0);

    private readonly Listening _listening = new();
    private readonly PromiseTimer _timer = new();
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    private Camera _camera = null!;

    public void Init() => _listening.To<PlayerEvent>(_noxelWorld.Require(), PlayerEvent.INITED, _ => _camera = _noxelWorld.Require().Player!.MainCamera);

    /// <param name="fadeAmounts">The share of the duration after which the animation is over.</param>
    public IPromise PlayCameraAnimation(Vector3 position, float duration, Vector3 cameraRotation, float fadeAmounts)
    {
        var rotation = Angles.FromEuler(cameraRotation);
        var eyes = _camera.Transform;
        return _timer.WaitUntil((elapsed, delta) =>
        {
            // Each tick covers the share duration * delta of the gap that is left, so the steps
            // get smaller. With a duration of 2 and a tick of 0.02 seconds that is 4 percent per
            // tick. The place is in world space, the turn relative to the camera's parent.
            eyes.Position = Angles.Lerp(eyes.Position, position, duration * delta);
            eyes.LocalRotation = Angles.Lerp(eyes.LocalRotation, rotation, duration * delta);
            // A duration of 2 and a share of 0.3 end the wait after 0.6 seconds, wherever the
            // camera is by then.
            return elapsed >= duration * fadeAmounts;
        });
    }

    public IPromise PlayFallDownCameraAnimation(Vector3 position, float duration) => PlayCameraAnimation(position, duration, _dieCameraRotation, 1);

    public IPromise PlayJumpOffCameraAnimation(Vector3 position, float duration) => PlayCameraAnimation(position, duration, _jumpCameraRotation, 0.3f);

    public IPromise PlayClimbUpCameraAnimation(Vector3 position, float duration) => PlayCameraAnimation(position, duration, _climbUpCameraRotation, 1);

    public IPromise PlayLookBackCameraAnimation(Vector3 position, float duration) => PlayCameraAnimation(position, duration, _lookBackCameraRotation, 1);

    public IPromise PlayComeDownCameraAnimation(Vector3 position, float duration) => PlayCameraAnimation(position, duration, _lookBackCameraRotation, 0.5f);

    /// <summary>
    /// Gives the camera's present place as the goal, so only the rotation changes.
    /// </summary>
    public IPromise PlayLookDownOnObjectAnimation(float duration) =>
        PlayCameraAnimation(_camera.Transform.Position, duration, _lookDownCameraRotation, 1);

    /// <summary>Lets the view sink to the floor on which the player stands.</summary>
    public IPromise PlayDeathCameraAnimation(float duration) =>
        PlayCameraAnimation(_camera.Transform.Parent!.ToWorld(_dieCameraPosition), duration, _dieCameraRotation, 1);

    protected override void OnUpdate() => _timer.Tick(Clock.Delta);

    protected override void OnDestroyed() => _listening.End();
}
