namespace Noxel.Location;

/// <summary>How the hand holds a tool, and what it does with it. Places are metres to the right, up and forward.</summary>
[Needs(typeof(HandGlide))]
public sealed class HandPose : SceneComponent
{
    private const float TakeTime = 0.28f;
    private const float KickTime = 0.07f;

    /// <summary>Width of a window against its height.</summary>
    private const float Wide = 1.6f;
    private const float OfferTime = 0.35f;
    private static readonly Vector3 _pocket = new(0.04f, -0.34f, -0.06f), _back = new(0, 0.03f, -0.12f), _there = new(-0.06f, 0.05f, 0.09f);

    private Transform? _hand;
    private float _taken;
    private float _kick;
    private float _offered = OfferTime;

    /// <summary>Seen from the wrist.</summary>
    public Vector3 Position { get; private set; }

    /// <summary>In degrees.</summary>
    public Vector3 Rotation { get; private set; }

    /// <summary>Big tools are held farther away, small ones nearer, so that all fill the same corner of the picture.</summary>
    public float Far { get; private set; } = 1;

    /// <summary>Moved by clips: where the wrist goes.</summary>
    public Vector3 Reach { get; set; }

    /// <summary>Moved by clips, in degrees about the wrist: top away, spun about itself, top to the left.</summary>
    public Vector3 Swing { get; set; }

    /// <summary>When the tool touches what it is used on, unless that sounds by itself.</summary>
    public string Sound { get; private set; } = "";

    /// <summary>The tool has just come into the hand that is its parent.</summary>
    public void Hold()
    {
        Object.Get<HandGlide>()?.End();
        (_hand, _taken) = (Transform.Parent, 0);
        Follow();
    }

    /// <summary>Called by clips. Heard from the hand, since the tool may be gone in the next moment.</summary>
    public void OnTouch() => _hand?.Object.Get<SoundExtensionComponent>()?.PlaySound(Sound);

    /// <summary>What it shoots throws the hand back.</summary>
    public void Kick() => _kick = 1;

    /// <summary>Holds it out and takes it back: there is nothing that it could do.</summary>
    public void Offer() => _offered = 0;

    protected override void OnLateUpdate()
    {
        if (_hand is null) return;
        _offered += Clock.Delta;
        _taken += Clock.Delta;
        _kick *= MathF.Exp(-Clock.Delta / KickTime);
        if (Transform.Parent == _hand) Follow();
        else _hand = null;
    }

    private void Follow()
    {
        var below = MathF.Pow(1 - Math.Clamp(_taken / TakeTime, 0, 1), 3);
        var offer = MathF.Sin(MathF.PI * Math.Clamp(_offered / OfferTime, 0, 1));
        var wrist = _hand!.LocalPosition;
        // In a narrow window it would be cut off.
        var inwards = new Vector3(MathF.Min(0, (float)Display.Width / Display.Height - Wide) * 0.2f, 0, 0);
        var swing = Angles.FromEuler(Swing.X - 16 * _kick + 14 * offer, 0, 0) * Angles.FromEuler(0, 0, Swing.Z) * Angles.FromEuler(0, Swing.Y, 0);
        Transform.LocalPosition = (wrist + inwards + Reach + _pocket * below + _back * _kick + _there * offer) * Far - wrist + Vector3.Transform(Position, swing);
        Transform.LocalRotation = swing * Angles.FromEuler(Rotation);
    }
}
