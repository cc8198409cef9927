/*
 * Draws codes for lockers, copies them to the objects that show them, and checks what the player
 * types. Init must run first: it waits for the end of spawning to hand out the codes, and for a
 * strike to free the player. OpenDialog locks the player and shows the keypad for one locker,
 * whose id finds its controller again in the other methods.
 */
using System.Globalization;
using IoC.Attribute;
using IoC.Util;
using Noxel.Location.Event;
using Noxel.Player;
using Noxel.Spawn;
using ZelkCommons.Event;
using ZelkUI.Dialog.Service;

namespace Noxel.Location;

/// <summary>Gives lockers their codes, and lets the player try them.</summary>
public sealed class PinService : GameEventDispatcher, IWorldServiceInitiable
{
    private const int LOWEST_CODE = 1000;
    /// <summary>
    /// Random.Next leaves its upper bound out, so codes run from 1000 to 9998 and have four digits.
    /// </summary>
    private const int CODE_END = 9999;

    private readonly Listening _listening = new();
    [Inject] private SpawnService _spawnService = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private PlayerService _playerService = null!;
    private Random _random = new();
    private bool _dialogOpened;

    public List<IPinCode> PinCodeObjects => _world.Require().GetObjectComponents<IPinCode>();

    /// <summary>Holds the player as long as he stands at the keypad.</summary>
    public bool DialogOpened
    {
        get => _dialogOpened;
        set
        {
            // Setting the same value again does not reach the player's lock.
            if (value == _dialogOpened) return;
            _dialogOpened = value;
            _playerService.SetMovementAndRotationLocked(value);
        }
    }

    public void Init()
    {
        _random = new Random(Environment.TickCount);
        // The codes wait for this event because AssignCodes looks up the lockers in the world and
        // throws if one is missing.
        _listening.To<SpawnEvent>(_spawnService, SpawnEvent.FINISHED, _ => AssignCodes());
        _listening.To<HitEvent>(_world.Require(), HitEvent.BEFORE_HIT, _ => DialogOpened = false);
    }

    public void OpenDialog(string pinLockerId)
    {
        if (_dialogManager.Require() is not { } dialogs || dialogs.HasAnyDialog()) return;
        DialogOpened = true;
        dialogs.Show<PinCodeDialog>(pinLockerId);
    }

    public bool IsOpened(string pinLockerName) => RequireLocker(pinLockerName).Opened;

    public void PlayNumberButtonSound(string pinLockerName) => RequireLocker(pinLockerName).PlayNumberButtonSound();

    public bool TryOpenPinLocker(string pinLockerName, string pinCode)
    {
        var locker = RequireLocker(pinLockerName);
        // Compared as text, so the digits must match exactly.
        if (pinCode != locker.PinCode)
        {
            locker.PlayErrorSound();
            return false;
        }
        locker.PlaySuccessSound();
        locker.OpenLocker();
        return true;
    }

    protected override void OnDestroyed() => _listening.End();

    private void AssignCodes()
    {
        foreach (var shown in PinCodeObjects)
        {
            // Several objects may name the same locker. A code is drawn only if the locker has
            // none installed, and what the locker then holds is copied to the object, so both
            // agree.
            var locker = RequireLocker(shown.LockerId);
            if (!locker.PinCodeInstalled) locker.PinCode = _random.Next(LOWEST_CODE, CODE_END).ToString(CultureInfo.InvariantCulture);
            shown.PinCode = locker.PinCode;
        }
    }

    /// <summary>
    /// The cast gives null for an unknown id and for an object of another kind, so both throw.
    /// </summary>
    private PinLockerController RequireLocker(string id) => _world.Require().GetStateObjectControllerById(id) as PinLockerController
        ?? throw new ArgumentNullException(nameof(id), $"{id} is no locker with a code");
}
