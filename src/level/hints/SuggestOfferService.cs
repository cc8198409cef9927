namespace Noxel.Suggest;

/// <summary>Tells a new player that he can ask for hints: at the front door, when locks refuse him again, and when nothing new has happened for long.</summary>
public sealed class SuggestOfferService : SceneComponent, IWorldServiceInitiable
{
    private const float FirstPatience = 120;
    private const int FirstGames = 3;

    private readonly Listening _listening = new();
    private readonly HashSet<string> _known = [];
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private ToolService _toolService = null!;
    [Inject] private SelectService _selectService = null!;
    [Inject] private HouseRooms _houseRooms = null!;
    [Inject] private SuggestService _suggestService = null!;
    [Inject] private SuggestRulesService _rulesService = null!;
    [Inject] private IoCProvider<TutorialService> _tutorialService = null!;
    [Inject] private TutorialUIManager _tutorialUIManager = null!;
    [Inject] private NotificationService _notificationService = null!;
    [Inject] private AnswerService _answerService = null!;
    [Inject] private TechSettingsService _settingsService = null!;
    private float _quiet, _patience = FirstPatience;
    private bool _told, _wasRefused;

    public void Init()
    {
        var world = _world.Require();
        _listening.To<ToolEvent>(_toolService, ToolEvent.TOOK, evt => Notice(evt.Tool?.Target.Name));
        _listening.To<UseToolEvent>(world, UseToolEvent.TOOL_USED, evt => Notice($"{evt.Target?.Name} used"));
        _listening.To<StateEvent>(world, StateEvent.CHANGED, evt =>
        {
            // A thing that changes while the player doesn't look at it isn't his doing.
            if (evt.StateController is { } thing && thing.Object == _selectService.Selected.OrNull()?.Target) Notice($"{thing.Name} {thing.ObjectState}");
        });
        _listening.To<AnswerEvent>(_answerService, AnswerEvent.SAID, evt =>
        {
            if (_told || _suggestService.Asked || _settingsService.CurrentTechSettings.PlayCount > FirstGames || !IsStuckAtDoor(evt.Thing) && !IsStuckAtLocks(evt.Thing)
                || !_tutorialUIManager.TutorialContainerActive || _tutorialService.Require().TutorialActive) return;
            _told = true;
            Offer();
        });
    }

    protected override void OnUpdate()
    {
        if (!_tutorialUIManager.TutorialContainerActive || _world.Get().OrNull()?.Player is not { HiddenInSafePlace: false } player) return;
        Notice(_houseRooms.At(player.Transform.Position)?.RoomId);
        _quiet += Clock.Delta;
        if (_quiet < _patience || _suggestService.Asked || !_sessionRepo.Require().BeganTaught) return;
        _patience *= 2;
        Offer();
    }

    protected override void OnDestroyed() => _listening.End();

    /// <summary>True at a barred way out, unless the player has begun to open it or carries what fits: then he knows what to do.</summary>
    private bool IsStuckAtDoor(SceneObject? thing) => thing != null && _world.Require().GetControllers<EscapeDoorController>()
        .Any(door => door.Blocked && (door.Object == thing || door.IsBlockedObject(thing)) && !_answerService.IsOnHisWay(door));

    /// <summary>After the first refusal the player looks for a key himself; the second shows that he is stuck.</summary>
    private bool IsStuckAtLocks(SceneObject? thing)
    {
        if (thing?.Get<StateObjectController>() is not { } refusing || !_rulesService.OpenSteps.Any(step => step.ObjectId == refusing.ObjectId)) return false;
        var again = _wasRefused;
        _wasRefused = true;
        return again;
    }

    private void Offer()
    {
        _quiet = 0;
        _notificationService.ShowAlertNotification(
            AlertNotification.Create(_suggestService.IsFree ? "#hint_offerFree" : "#hint_offer").Controller(typeof(SuggestNotificationPanel)).Timeout(8).Get());
    }

    /// <summary>Notes what happens to the player. If it is new to him, he isn't stuck.</summary>
    private void Notice(string? news)
    {
        if (news != null && _known.Add(news)) _quiet = 0;
    }
}
