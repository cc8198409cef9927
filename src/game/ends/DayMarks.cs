namespace Noxel.Session.UI;

/// <summary>Shows as many children of its object as there are days.</summary>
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
