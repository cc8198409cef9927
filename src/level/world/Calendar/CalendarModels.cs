namespace Noxel.Location.Model;

/// <summary>One day's field of a calendar.</summary>
public sealed class CalendarDayData : SceneComponent
{
    /// <summary>From 1 on.</summary>
    public int Day { get; private set; }

    /// <summary>Crossed off.</summary>
    public bool Occupied { get; set; }
}

public sealed class CalendarModel : PrefabModel
{
    public List<CalendarDayData> CalendarDays { get; private set; } = [];

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.CALENDAR;
}
