namespace Noxel.Location.Model;

/// <summary>One day's field of a calendar.</summary>
public sealed class CalendarDayData : SceneComponent
{
    /// <summary>The number of the day, from 1.</summary>
    public int Day { get; private set; }

    /// <summary>Whether the day is crossed off.</summary>
    public bool Occupied { get; set; }
}

public sealed class CalendarModel : PrefabModel
{
    public List<CalendarDayData> CalendarDays { get; private set; } = [];

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.CALENDAR;
}
