/*
 * Lets the player type a code and shows whether it was right. PinService opens the dialog with the
 * id of a locker, and the digits gather in _code until Enter hands them to TryOpenPinLocker. The
 * result goes through Status, whose setter also changes the label and, on success, starts the wait
 * before closing. _status then decides what the next key press does.
 */
namespace Noxel.Location;

public enum PinCodeLockerStatus
{
    ACCESS_DENIED = 0,
    ACCESS_GRANTED = 1,
    NORMAL = 2,
}

/// <summary>The keypad of a locker.</summary>
[UIController("UI/Dialog/pfPinCodeDialog@embeded")]
[UIDialogFog(FOG)]
public sealed class PinCodeDialog : HouseDialog
{
    private const string CorrectString = "#dlgPinCode_btnCorrect";
    private const string AccessDeniedString = "#dlgPinCode_btnAccessDenied";
    private const float CloseDialogTime = 0.8f;
    private const int CodeLength = 4;

    private readonly PromiseTimer _timer = new();
    [Inject] private PinService _pinService = null!;
    [UIComponentBinding("CodeLabel")] private UILabel _codeLabel = null!;
    private string _pinLockerId = "";
    private string _code = "";
    private PinCodeLockerStatus _status;

    protected override HouseDialogService Service => _pinService;

    private PinCodeLockerStatus Status
    {
        get => _status;
        // Setting this has effects: each ACCESS_GRANTED starts another wait, so it should be set
        // once for each dialog.
        set
        {
            _status = value;
            switch (value)
            {
                case PinCodeLockerStatus.ACCESS_GRANTED:
                    Write(CorrectString, new Rgba(0, 1, 0, 1));
                    _timer.WaitFor(CloseDialogTime).Done(HideDialog);
                    break;
                case PinCodeLockerStatus.ACCESS_DENIED: Write(AccessDeniedString, new Rgba(1, 0, 0, 1)); break;
                default: _codeLabel.Color = Rgba.White; break;
            }
        }
    }

    protected override void OnUpdate()
    {
        // The timer moves only when ticked here. Without this, the dialog would stay open after
        // the right code.
        if (_status == PinCodeLockerStatus.ACCESS_GRANTED) _timer.Tick(Clock.Delta);
    }

    [UICreated]
    private void Init(string pinLockerId)
    {
        _pinLockerId = pinLockerId;
        foreach (var key in Object.AllInChildren<PinCodeButtonData>(inactive: true))
            key.Object.InChildren<Button>(inactive: true)!.OnClick.Add(() => OnNumberClick(key));
        // A locker that is open already shows the success text and closes the dialog after 0.8
        // seconds.
        if (_pinService.IsOpened(pinLockerId)) Status = PinCodeLockerStatus.ACCESS_GRANTED;
    }

    private void OnNumberClick(PinCodeButtonData key)
    {
        _pinService.PlayNumberButtonSound(_pinLockerId);
        // Stands after the sound, so keys still click while the dialog waits to close.
        if (_status == PinCodeLockerStatus.ACCESS_GRANTED) return;
        // The first digit after a refusal starts a new code: 1234 is refused, then 5 gives "5",
        // not "12345".
        if (_status == PinCodeLockerStatus.ACCESS_DENIED) _code = "";
        if (_code.Length >= CodeLength) return;
        // Turns the label white again after a refusal. It leaves the text alone, which the next
        // line replaces.
        Status = PinCodeLockerStatus.NORMAL;
        _codeLabel.Text = _code += key.Number;
    }

    [UIOnClick("pfEnter")]
    private void OnEnterClick()
    {
        // Keeps a second Enter during the wait from opening the locker and starting the timer
        // again.
        if (_pinService.IsOpened(_pinLockerId)) return;
        Status = _pinService.TryOpenPinLocker(_pinLockerId, _code) ? PinCodeLockerStatus.ACCESS_GRANTED : PinCodeLockerStatus.ACCESS_DENIED;
    }

    [UIOnClick("pfClear")]
    private void OnClearClick()
    {
        if (_pinService.IsOpened(_pinLockerId)) return;
        _pinService.PlayNumberButtonSound(_pinLockerId);
        _codeLabel.Text = _code = "";
    }

    [UIOnClick("pfBack")]
    private void OnBackClick() => HideDialog();

    private void Write(string text, Rgba color) => (_codeLabel.Text, _codeLabel.Color) = (text, color);
}

/// <summary>Holds the digit of a key.</summary>
public sealed class PinCodeButtonData : SceneComponent
{
    public int Number { get; private set; }
}
