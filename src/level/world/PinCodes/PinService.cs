/*
 * Links code texts, lockers and the keypad dialog. Once spawning has finished, AssignCodes gives a
 * random code to each locker that a text refers to. PinCodeDialog then calls back with the
 * locker's id to check entries and play sounds, and RequireLocker looks the locker up anew for
 * each call.
 */
namespace Noxel.Location;

/// <summary>Gives the lockers their codes, and checks the codes that the player enters.</summary>
public sealed class PinService : HouseDialogService, IWorldServiceInitiable
{
    /// <summary>
    /// Both bounds have four digits, the length at which the keypad stops taking more.
    /// </summary>
    private const int LowestCode = 1000;
    private const int HighestCode = 9998;

    private readonly Listening _listening = new();
    [Inject] private SpawnService _spawnService = null!;

    public List<IPinCode> PinCodeObjects => World.Require().GetObjectComponents<IPinCode>();

    public void Init() => _listening.To<SpawnEvent>(_spawnService, SpawnEvent.FINISHED, _ => AssignCodes());

    public void OpenDialog(string pinLockerId) => Open(typeof(PinCodeDialog), pinLockerId);

    public bool IsOpened(string pinLockerName) => RequireLocker(pinLockerName).Opened;

    public void PlayNumberButtonSound(string pinLockerName) => RequireLocker(pinLockerName).PlayNumberButtonSound();

    public bool TryOpenPinLocker(string pinLockerName, string pinCode)
    {
        var locker = RequireLocker(pinLockerName);
        if (pinCode != locker.PinCode)
        {
            locker.PlayErrorSound();
            return false;
        }
        locker.PlaySuccessSound();
        locker.OpenLocker();
        return true;
    }

    protected override void OnDestroyed()
    {
        // Ends the base class's own listening for strikes.
        base.OnDestroyed();
        _listening.End();
    }

    private void AssignCodes()
    {
        foreach (var shown in PinCodeObjects)
        {
            var locker = RequireLocker(shown.LockerId);
            // Texts for the same locker share its code: the first sets, say, 4821, and the second
            // finds it installed and copies it.
            if (!locker.PinCodeInstalled) locker.PinCode = Rng.Between(LowestCode, HighestCode).ToString();
            shown.PinCode = locker.PinCode;
        }
    }

    /// <summary>
    /// A controller of another kind becomes null through the cast and throws, so a wrong id shows
    /// up at once.
    /// </summary>
    private PinLockerController RequireLocker(string id) => World.Require().GetStateObjectControllerById(id) as PinLockerController
        ?? throw new ArgumentNullException(nameof(id), $"{id} is no locker with a code");
}
