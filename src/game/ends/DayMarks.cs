namespace Noxel.Session.UI;

/// <summary>Shows one child for each day.</summary>
public sealed class DayMarks : SceneComponent
{
    public int Days
    {
        set
        {
            var day = 0;
            foreach (var mark in Object.Children) mark.Active = day++ < value;
        }
    }
}
