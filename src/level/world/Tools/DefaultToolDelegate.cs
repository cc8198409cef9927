/*
 * Switches a tool between three modes and applies it to things. SetPlayerToolMode, SetToolMode and
 * SetGroundMode each go through Switch, which sets physics, colliders, glow and layer together,
 * and then set whether the animator shows the tool as attached. Use asks the target whether it
 * accepts the tool, plays the animation if there is one, and only then lets the target change.
 * Drop arms a flag that the next suitable contact turns into noise and sound. Init must run first,
 * since it supplies the model and the injected components.
 */
namespace Noxel.Location;

/// <summary>The behaviour that all tools share. A tool lies about, is in the player's hand, or is kept by another thing.</summary>
[Needs(typeof(SoundExtensionComponent))]
[Needs(typeof(GlowEffectComponent))]
public sealed class DefaultToolDelegate : GameEventDispatcher, IToolController
{
    private const int GroundLayer = 0;
    private const int HandLayer = (int)WorldLayers.TOOL_IN_HAND;
    private const string UseTrigger = "Use";
    private const string AttachParam = "Attach";
    private const string AttachStateName = "AttachTool";

    [InjectComponent] private SoundExtensionComponent _sound = null!;
    [InjectComponent] private GlowEffectComponent _glow = null!;
    private ToolModel _model = null!;
    private Animator? _animator;
    private Body? _body;
    private float _mass;
    private List<Collider> _colliders = [];
    private bool _dropped, _unheard;
    private bool _physicsEnabled, _collidersEnabled, _glowEffectEnabled, _attached;
    private int _layer;

    public SceneObject Target => Object;
    public ToolType ToolType => _model.ToolType;
    public string ToolId => _model.ToolId;

    /// <summary>A bought tool has the same icon as one that was found. The picture with its own name is the shop's photograph.</summary>
    public string IconId =>
        $"UI/Shop/Texture/ItemIcons/tx{_model.ToolId.Replace("pfBoost", "", StringComparison.Ordinal).Replace("pf", "", StringComparison.Ordinal).Capitalize()}Icon@embeded";

    public string InitionalContainerId { get; private set; } = "";
    public bool SelectEnabled { get; set; } = true;
    public bool ApplyToTarget => _model.ApplyToTarget;
    public bool DestroyAfterUse => _model.DestroyAfterUse;
    public bool ToolUsed { get; set; }

    public bool PhysicsEnabled
    {
        get => _physicsEnabled;
        set
        {
            _physicsEnabled = value;
            // Outside physics the body is kinematic and has no mass, so the real mass has to come
            // back from _mass. A tool without a body only remembers the value.
            if (_body is { } body) (body.Mass, body.Gravity, body.Kinematic) = (value ? _mass : 0, value, !value);
        }
    }

    public bool CollidersEnabled
    {
        get => _collidersEnabled;
        set
        {
            _collidersEnabled = value;
            _colliders.ForEach(collider => collider.Enabled = value);
        }
    }

    public bool GlowEffectEnabled
    {
        get => _glowEffectEnabled;
        set
        {
            _glowEffectEnabled = value;
            if (value) _glow.PlayEffect();
            else _glow.StopEffect();
        }
    }

    /// <summary>Changes only the parts that are on the tool's previous layer.</summary>
    public int Layer
    {
        get => _layer;
        set
        {
            // _layer must keep the old value until the loop ends, as it picks out the parts to
            // change. A child on a layer of its own is skipped and keeps that layer when the tool
            // goes to the hand and back.
            foreach (var part in Object.AllInChildren<Transform>(inactive: true))
                if (part.Object.Layer == _layer)
                    part.Object.Layer = value;
            _layer = value;
        }
    }

    /// <summary>Whether the tool's animator shows the tool as it is held in a hand.</summary>
    public bool Attached
    {
        get => _attached;
        set
        {
            _attached = value;
            // An inactive tool, or one whose animator lacks the parameter, only stores the value.
            if (Object.ActiveInScene && _animator is { } animator && animator.Params.Any(param => param.Name == AttachParam))
                AnimatorTween.Create(Object).SetBool(AttachParam, value, AttachStateName).Done();
        }
    }

    public void Init(ToolModel model)
    {
        AppContext.Inject(this);
        // Has to come before GlowEffectEnabled is set below, because that setter calls _glow.
        this.InjectComponents();
        _model = model;
        _animator = Object.InChildren<Animator>(inactive: true);
        CollidersEnabled = true;
        GlowEffectEnabled = true;
        // A tool that can't be dropped gets no body here and its collider list stays empty, so
        // switching its mode changes only its glow, layer and flags.
        if (model.CanBeDropped)
        {
            _body = Object.Get<Body>();
            if (_body is null)
            {
                _body = Object.Add<Body>();
                (_body.Gravity, _body.Continuous, _body.Kinematic) = (false, true, true);
            }
            // Read before any mode is set, since turning physics off writes 0 into the body's
            // mass.
            _mass = _body.Mass;
            _colliders = Object.AllInChildren<Collider>(inactive: true);
        }
        // Noted now because SetToolMode later gives the tool another parent.
        if (Object.Parent is { } parent) InitionalContainerId = ContainerIdOf(parent);
    }

    public IPromise Use(IToolUsable toolUsable)
    {
        // A refused tool also yields a resolved promise, so the caller can't tell from the result
        // whether anything was used.
        if (!toolUsable.CanUseTool(this)) return Promise.Resolved();
        if (!_model.HasAnimation)
        {
            toolUsable.Use(this);
            return Promise.Resolved();
        }
        // Stays true while the animation runs and is cleared before the target reacts, so the
        // target already sees the tool as free.
        ToolUsed = true;
        return UseToolAnimation().Then(() =>
        {
            ToolUsed = false;
            toolUsable.Use(this);
        });
    }

    public IPromise UseToolAnimation() => AnimatorTween.Create(Object).Trigger(UseTrigger, _model.AnimationName);

    public void SetPlayerToolMode()
    {
        Switch(lying: false, HandLayer);
        SelectEnabled = true;
        Attached = true;
    }

    public void SetToolMode(SceneObject container)
    {
        // The layer tells whether the tool comes from the hand. It must be read before Switch,
        // which puts the tool on the ground layer.
        if (Layer == HandLayer) Object.Get<HandGlide>()?.Begin();
        Switch(lying: false, GroundLayer);
        SelectEnabled = true;
        Attached = false;
        // The pose is set after the parent, so the tool ends exactly at the container's position
        // and rotation wherever it was before.
        Transform.SetParent(container.Transform, true);
        (Transform.Position, Transform.Rotation) = (container.Transform.Position, container.Transform.Rotation);
    }

    public void SetGroundMode()
    {
        Switch(lying: true, GroundLayer);
        Attached = false;
    }

    /// <summary>
    /// Only arms the sound: it is heard when a collider is touched, and the tool's mode doesn't
    /// change here.
    /// </summary>
    public void Drop() => (_dropped, _unheard) = (true, false);

    /// <summary>Like <see cref="Drop"/>, but only the player hears the tool fall, not the monster.</summary>
    public void DropUnheard() => (_dropped, _unheard) = (true, true);

    /// <summary>Puts the tool's animation back to its start. A saved game needs this before it sets the tool's state.</summary>
    public void ResetAnimator() => _animator?.Rebind();

    public void TryToPlayDropSound(Collider collider)
    {
        // Contact with the player or an ignored layer leaves the drop armed, so the tool still
        // sounds when it then hits something else.
        if (!_dropped || collider.Object.Layer is (int)WorldLayers.IGNORE_RAYCAST or (int)WorldLayers.PLAYER) return;
        // Cleared at the first contact that counts, so a tool that touches several colliders
        // sounds once for each drop.
        _dropped = false;
        if (!_unheard) Dispatch(new NoizeEvent(NoizeEvent.SOUNDED, _model.NoizeLevel, Transform.Position));
        if (_model.HasSound) _sound.PlaySound(_model.SoundName);
    }

    protected override void OnTriggerEnter(Collider other) => TryToPlayDropSound(other);

    /// <summary>The id of the place where the tool was spawned, or of the thing in which it lies.</summary>
    private static string ContainerIdOf(SceneObject parent)
    {
        if (parent.Get<SpawnController>() is { ContainerSpawnId.Length: > 0 } spawn) return spawn.ContainerSpawnId;
        // Drops whatever follows the first hyphen: "shelf-3-left" gives "shelf", and a name
        // without a hyphen is kept whole.
        return parent.Name.Split('-')[0];
    }

    private void Switch(bool lying, int layer)
    {
        // These three go together: a lying tool falls, collides and glows, while one in a hand or
        // container does none of this.
        PhysicsEnabled = lying;
        CollidersEnabled = lying;
        GlowEffectEnabled = lying;
        Layer = layer;
    }
}
