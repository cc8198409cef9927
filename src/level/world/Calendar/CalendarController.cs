/*
 * Brings the wall calendars up to date whenever an iteration starts. CalendarService goes through
 * the world's calendars, crosses each field up to the session's day count, then sets or moves the
 * mark of the last day. Occupied on a field, and FinalDay with FinalDayInstalled on the calendar,
 * record what has been marked, so later runs only add what is new.
 */
namespace Noxel.Location;

/// <summary>The calendar on the wall. Each of the player's lives is one day.</summary>
public sealed class CalendarController : WorldObjectController<CalendarModel>
{
    public int FinalDay { get; set; }
    public bool FinalDayInstalled { get; set; }

    /// <summary>
    /// Throws for a day without a field, so the session's day count and its number of lives must
    /// both fit on the calendar.
    /// </summary>
    public CalendarDayData GetDayContainer(int day) => Model.CalendarDays.Find(data => data.Day == day)
        ?? throw new ArgumentNullException(nameof(day), $"The calendar has no day {day}");

    public void RemoveMarkers(int day) => GetDayContainer(day).Object.RemoveChildren();
}

/// <summary>Crosses off the days that have come, and marks the last one.</summary>
public sealed class CalendarService : SceneComponent, IWorldServiceInitiable
{
    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private ResourceService _resourceService = null!;
    [Inject] private IterationService _iterationService = null!;
    [Inject] private SessionRepository _sessionRepo = null!;

    public void Init() => _listening.To<IterationEvent>(_iterationService, IterationEvent.STARTED, _ => MarkDays());

    protected override void OnDestroyed() => _listening.End();

    private void MarkDays()
    {
        var session = _sessionRepo.Require();
        foreach (var calendar in _world.Require().GetControllers<CalendarController>())
        {
            for (var day = 1; day <= session.DayCount; day++) SetDay(calendar, day);
            // True only if the number of lives has changed since the mark was set. With FinalDay 5
            // and a new limit of 6, field 5 is emptied and gets a plain cross, and field 6 gets
            // the final mark.
            if (calendar.FinalDayInstalled && calendar.FinalDay != session.MaxPlayerLivesCount)
            {
                calendar.RemoveMarkers(calendar.FinalDay);
                SetMarker(calendar.GetDayContainer(calendar.FinalDay), WorldObjectType.MARKER_DAY);
                SetFinalDay(calendar, session);
            }
            else if (!calendar.FinalDayInstalled)
            {
                SetFinalDay(calendar, session);
            }
        }
    }

    private void SetDay(CalendarController calendar, int day)
    {
        var container = calendar.GetDayContainer(day);
        if (container.Occupied) return;
        // Set before the template has loaded, so that another event in the meantime doesn't add a
        // second cross.
        container.Occupied = true;
        SetMarker(container, WorldObjectType.MARKER_DAY);
    }

    /// <summary>Adds the mark of the last day. When that day comes, its field gets a cross as well.</summary>
    private void SetFinalDay(CalendarController calendar, GameSession session)
    {
        SetMarker(calendar.GetDayContainer(session.MaxPlayerLivesCount), WorldObjectType.MARKER_FINAL_DAY);
        (calendar.FinalDayInstalled, calendar.FinalDay) = (true, session.MaxPlayerLivesCount);
    }

    private void SetMarker(CalendarDayData container, WorldObjectType type) => _resourceService.LoadPrefab(type.GetPrefab()).Done(template =>
    {
        // The template may arrive after the calendar is gone, so the field is checked again.
        if (container.Alive) template.Create(container.Transform).Transform.Position = container.Transform.Position;
    });
}
