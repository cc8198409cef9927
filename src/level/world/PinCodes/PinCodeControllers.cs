/*
 * Runs the two ends of a locker puzzle: the locker that knows its code and the texts that show it.
 * PinService finds the texts through IPinCode, gives the locker a code and copies it to them.
 * Later it compares the player's entry with the locker's code and calls OpenLocker. A text refers
 * to its locker by LockerId, which comes from its model.
 */
namespace Noxel.Location;

/// <summary>Something that shows the code of a locker.</summary>
public interface IPinCode
{
    string LockerId { get; }
    string PinCode { get; set; }
}

/// <summary>A locker with a keypad.</summary>
public sealed class PinLockerController : SelectableStateObjectController
{
    [InjectComponent] private SoundExtensionComponent _sound = null!;
    private PinCodeLockerModel _model = null!;
    private string _pinCode = "";

    public bool Opened => ObjectState == ObjectState.OPEN;
    public bool PinCodeInstalled { get; set; }

    /// <summary>Can be set only once.</summary>
    public string PinCode
    {
        get => _pinCode;
        set
        {
            // Later values are dropped without an error, so read the code back from the locker
            // rather than trusting the value just set.
            if (PinCodeInstalled) return;
            _pinCode = value;
            PinCodeInstalled = true;
        }
    }

    public override void Init(StateModel model)
    {
        // Fills _sound, which the three sound methods need.
        this.InjectComponents();
        _model = (PinCodeLockerModel)model;
        base.Init(model);
    }

    public void OpenLocker()
    {
        ChangeState(Object.Name, ObjectState.OPEN);
        Dispatch(new StateEvent(StateEvent.CHANGED, Object));
    }

    public void PlayErrorSound() => _sound.PlaySound(_model.ErrorSound);

    public void PlaySuccessSound() => _sound.PlaySound(_model.SuccessSound);

    public void PlayNumberButtonSound() => _sound.PlaySound(_model.NumberButtonSound);
}

/// <summary>Four digits on a wall or a sheet of paper. Some can be read only while the flashlight is on.</summary>
public sealed class PinCodeController : StateInteractObjectController, IPinCode
{
    private PinCodeModel _model = null!;
    private UILabel _label = null!;
    private string _pinCode = "";

    public string LockerId => _model.PinCodeLockerId;

    public string PinCode
    {
        get => _pinCode;
        // Needs the label, so Init has to run first. The field and the label change together.
        set => _label.Text = _pinCode = value;
    }

    public bool CodeTextEnabled
    {
        get => _label.Enabled;
        set => _label.Enabled = value;
    }

    public override void Init(StateModel model)
    {
        _model = (PinCodeModel)model;
        // The search includes inactive children, so a hidden label is found too. Without any label
        // the text can't work, and Init stops here.
        _label = Object.InChildren<UILabel>(inactive: true) ?? throw new ArgumentNullException(nameof(model), $"{Name} has no label for its text");
        base.Init(model);
        // Starts hidden; Light shows it at the next FLASHLIGHT_ACTIVATED event.
        if (_model.NeedFlashlight) CodeTextEnabled = false;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Listening.To<FlashlightEvent>(World.Require(), FlashlightEvent.FLASHLIGHT_ACTIVATED, _ => Light(true));
        Listening.To<FlashlightEvent>(World.Require(), FlashlightEvent.FLASHLIGHT_DEACTIVATED, _ => Light(false));
    }

    private void Light(bool on)
    {
        if (_model.NeedFlashlight) CodeTextEnabled = on;
        // Moves on at every switch of the flashlight, on or off, even for codes that can be read
        // without it.
        MoveToNextState();
    }
}
