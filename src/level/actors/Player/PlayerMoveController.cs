namespace Noxel.Player;

/// <summary>Lets the player walk and look around. The navigation mesh keeps his body between the walls, so this class needn't.</summary>
public sealed class PlayerMoveController : SceneComponent
{
    /// <summary>The player's step is heard whenever he has walked so many times the model's StepDistance.</summary>
    private const int StepSoundCoefficient = 30;

    private readonly Footsteps _footsteps = Footsteps.OfPlayer();
    [InjectComponent(LookupContext.CHILDREN)] private Camera _camera = null!;
    [InjectComponent] private NavAgent _navMeshAgent = null!;
    [InjectComponent] private SoundExtensionComponent _soundExtensionComponent = null!;
    [Inject] private ModificationService _modificationService = null!;
    [Inject] private HouseRooms _rooms = null!;
    private PlayerModel _model = null!;
    private Quaternion _localRotation, _initialCameraRotation;
    private Vector3 _initialCameraPosition;

    /// <summary>How far the player looks down, in degrees.</summary>
    private float _pitch;

    /// <summary>Comes from the settings. Until they are applied, the player can't turn.</summary>
    public float CameraSensitivityCoefficient { get; set; }

    /// <summary>The sound of each step; null takes the sound of the floor.</summary>
    public string? StepSound { get; set; }

    /// <summary>Off while the player crouches.</summary>
    public bool StepsSound { get; set; } = true;
    public float MoveFactor { get; set; } = 1;
    public Vector3 PreviousPosition { get; set; }

    /// <summary>Metres in each physics step.</summary>
    public float MoveSpeed => _modificationService.Modify(ModifierTarget.PLAYER, ModifierSource.SPEED, _model.MoveSpeed);
    public float StrafeSpeed => _modificationService.Modify(ModifierTarget.PLAYER, ModifierSource.SPEED, _model.StrafeSpeed);

    public Vector3 CameraLocalPosition
    {
        get => _camera.Transform.LocalPosition;
        set => _camera.Transform.LocalPosition = value;
    }

    public Quaternion CameraLocalRotation
    {
        get => _camera.Transform.LocalRotation;
        set => _camera.Transform.LocalRotation = value;
    }

    public void Init(PlayerModel model)
    {
        this.InjectComponents();
        _model = model;
        PreviousPosition = Transform.Position;
        (_initialCameraPosition, _initialCameraRotation) = (CameraLocalPosition, CameraLocalRotation);
        ApplyPlayerRotation();
        ApplyCameraRotation();
    }

    public void Move(Vector3 input)
    {
        PlayPlayerSound();
        var way = Transform.Forward * input.Y + Transform.Right * input.X;
        Transform.Position += new Vector3(way.X * MoveSpeed, 0, way.Z * StrafeSpeed) * MoveFactor;
    }

    public void Rotate(Vector3 input)
    {
        _localRotation = Quaternion.Normalize(_localRotation * Angles.FromEuler(0, input.X * _model.XSensitivity * CameraSensitivityCoefficient, 0));
        _pitch = Math.Clamp(_pitch - input.Y * _model.YSensitivity * CameraSensitivityCoefficient, _model.MinXRotation, _model.MaxXRotation);
        Transform.LocalRotation = _localRotation;
        CameraLocalRotation = Angles.FromEuler(_pitch, 0, 0);
    }

    public void SetPosition(Position position)
    {
        (Transform.Position, Transform.Rotation) = (position.Coords, position.Rotation);
        ApplyPlayerRotation();
        ApplyCameraRotation();
        _navMeshAgent.Warp(position.Coords);
        PreviousPosition = Transform.Position;
    }

    public void SetRotation(Vector3 euler)
    {
        Transform.Rotation = Angles.FromEuler(euler);
        ApplyPlayerRotation();
        ApplyCameraRotation();
    }

    public void ResetCamera()
    {
        (CameraLocalPosition, CameraLocalRotation) = (_initialCameraPosition, _initialCameraRotation);
        ApplyCameraRotation();
    }

    /// <summary>Looking around goes on from where a scene has left the view.</summary>
    public void ApplyCameraRotation()
    {
        var pitch = Angles.ToEuler(CameraLocalRotation).X;
        _pitch = pitch > 180 ? pitch - 360 : pitch;
    }

    public void ApplyPlayerRotation() => _localRotation = Transform.LocalRotation;

    public void SmoothRotateToObject(SceneObject target, float t)
    {
        var eyes = _camera.Transform;
        var euler = Angles.ToEuler(Angles.Slerp(eyes.Rotation, Angles.Look(target.Transform.Position - eyes.Position), t));
        eyes.LocalRotation = Angles.FromEuler(euler.X, 0, 0);
        Transform.LocalRotation = Angles.FromEuler(0, euler.Y, 0);
    }

    /// <summary>Turns body and view towards the target by so many degrees at most: by the shorter side, and never head over heels.</summary>
    public void TurnTo(SceneObject target, float degrees)
    {
        var (eyes, way) = (_camera.Transform, Angles.ToEuler(Angles.Look(target.Transform.Position - _camera.Transform.Position)));
        var (pitch, yaw) = (Angles.ToEuler(eyes.LocalRotation).X, Angles.ToEuler(Transform.LocalRotation).Y);
        eyes.LocalRotation = Angles.FromEuler(pitch + Step(pitch, way.X), 0, 0);
        Transform.LocalRotation = Angles.FromEuler(0, yaw + Step(yaw, way.Y), 0);

        float Step(float from, float to) => Math.Clamp(MathF.IEEERemainder(to - from, 360), -degrees, degrees);
    }

    public void PlaceEyes(Vector3 place, float share) =>
        _camera.Transform.Position = Angles.Lerp(_camera.Transform.Parent!.ToWorld(_initialCameraPosition), place, share);

    private void PlayPlayerSound()
    {
        if (Vector3.Distance(Transform.Position, PreviousPosition) <= _model.StepDistance * StepSoundCoefficient) return;
        if (StepsSound) _soundExtensionComponent.PlaySound(StepSound ?? _footsteps.Next(_rooms.FloorAt(Transform.Position)));
        PreviousPosition = Transform.Position;
    }
}
