namespace Noxel.Player;

/// <summary>Runs along a curve again and again.</summary>
internal struct BobCycle(Curve curve)
{
    private float _at;

    /// <summary>Returns the curve's value at the present place, then goes on.</summary>
    public float Next(float step)
    {
        var value = curve.At(_at);
        _at += step;
        if (_at > curve.EndTime) _at -= curve.EndTime;
        return value;
    }
}

/// <summary>Crouching: the body's height changes at once, the view follows within a moment.</summary>
public sealed class KneesController : SceneComponent
{
    /// <summary>Seconds in which about two thirds of the way are done.</summary>
    private const float BendTime = 0.06f;
    private const float Unseen = 0.002f;

    private float _above;

    /// <param name="down">Metres by which the head has just sunk.</param>
    public void Bend(float down) => _above += down;

    // The player may crouch at any point of a frame. The view is moved at the frame's end, so that no picture shows it at its new height too early.
    protected override void OnLateUpdate()
    {
        if (_above == 0) return;
        _above *= MathF.Exp(-Clock.Delta / BendTime);
        if (MathF.Abs(_above) < Unseen) _above = 0;
        Transform.LocalPosition = new Vector3(0, _above, 0);
    }
}

/// <summary>The head goes up and down with the steps.</summary>
public sealed class HeadBobController : SceneComponent
{
    private HeadBobModel _model = null!;
    private Transform _eyes = null!;
    private Vector3 _defaultCameraPosition;
    private BobCycle _sideways, _upwards;

    public void Init(HeadBobModel model, Transform eyes)
    {
        (_model, _eyes, _defaultCameraPosition) = (model, eyes, eyes.LocalPosition);
        _sideways = _upwards = new BobCycle(model.BobCurveAnimation);
    }

    public void ApplyHeadBobCameraTransform(float speed)
    {
        var step = Clock.Delta * speed / _model.HeadBobStepInterval;
        _eyes.LocalPosition = new Vector3(
            _defaultCameraPosition.X + _sideways.Next(step) * _model.HorizontalBobRange,
            _defaultCameraPosition.Y + _upwards.Next(step * _model.VerticalHorizontalRatioHeadBob) * _model.VerticalBobRange,
            0);
    }
}

/// <summary>
/// The hand with the tool sways a little, more so while the player walks, and follows his eyes a moment late. While he crouches it hangs low: he
/// watches, and the tool would cover what he watches. Only a loaded weapon stays up.
/// </summary>
public sealed class HandBobController : SceneComponent
{
    /// <summary>Seconds in which about two thirds of a turn are caught up.</summary>
    private const float LagTime = 0.09f;

    /// <summary>Degrees by which the hand lags behind the eyes at most.</summary>
    private const float MostLag = 12;

    /// <summary>Metres by which a crouching player lowers his hand, and seconds in which about two thirds of them are done.</summary>
    private const float Lowered = 0.2f, LowerTime = 0.12f;

    [Inject] private ToolService _toolService = null!;
    private PlayerController _player = null!;
    private HandBobModel _model = null!;
    private Transform _hand = null!;
    private Vector3 _defaultHandPosition;
    private float _bob, _low;
    private float _defaultMoveSpeed;
    private BobCycle _sideways, _upwards;
    private Quaternion _seen = Quaternion.Identity;
    private Vector2 _behind;

    public void Init(PlayerModel model)
    {
        (_model, _defaultMoveSpeed) = (model.HandBobModel, model.MoveSpeed);
        _player = Object.RequireComponent<PlayerController>();
        _hand = Object.GetChildByPattern("ToolContainer", includeNotActive: true)!.Transform;
        _defaultHandPosition = _hand.LocalPosition;
        _sideways = _upwards = new BobCycle(_model.HandBobCurveAnimation);
    }

    public void ApplyHandBobTransform(float speed)
    {
        if (!Enabled) return;
        _bob = _upwards.Next(Clock.Delta * speed / _model.HandBobStepInterval) * _model.VerticalHorizontalHandBobRange;
    }

    protected override void OnUpdate()
    {
        var x = _sideways.Next(_defaultMoveSpeed * Clock.Delta / _model.HandBobStepInterval * _model.StandHandBobFactor);
        var ready = _toolService.Tool is { ToolUsed: true } or WeaponController { CurrentAmmoCount: > 0 };
        _low += ((_player.Mode == PlayerMode.SIT && !ready ? Lowered : 0) - _low) * (1 - MathF.Exp(-Clock.Delta / LowerTime));
        _hand.LocalPosition = _hand.LocalPosition with
        {
            X = _defaultHandPosition.X + x * _model.VerticalHorizontalHandBobRange * _model.StandHandBobFactor,
            Y = _defaultHandPosition.Y + _bob - _low,
        };
    }

    protected override void OnLateUpdate()
    {
        var eyes = _hand.Parent!.Rotation;
        var turned = Vector3.Transform(Vector3.UnitZ, Quaternion.Conjugate(_seen) * eyes);
        _seen = eyes;
        _behind += new Vector2(MathF.Atan2(turned.X, turned.Z), MathF.Asin(Math.Clamp(turned.Y, -1, 1))) * (180 / MathF.PI);
        _behind = Vector2.Clamp(_behind, new Vector2(-MostLag), new Vector2(MostLag)) * MathF.Exp(-Clock.Delta / LagTime);
        _hand.LocalRotation = Angles.FromEuler(_behind.Y * 0.5f, -_behind.X * 0.5f, _behind.X * 0.6f);
    }
}
