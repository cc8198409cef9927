namespace Engine;

/// <summary>Lets all routines take their next step. A routine that starts in a frame goes on in the next one.</summary>
internal static class RoutineRunner
{
    private static readonly List<Routine> _routines = [];

    private static int _bornInFrame;

    public static void Add(Routine routine)
    {
        _routines.Add(routine);
        _bornInFrame++;
    }

    /// <summary>Called at the start of a frame: routines that are added from then on wait for the next one.</summary>
    public static void BeginFrame() => _bornInFrame = 0;

    public static void Pass()
    {
        var count = _routines.Count - _bornInFrame;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var routine = _routines[i];
            if (routine.Advance()) _routines[kept++] = routine;
        }
        _routines.RemoveRange(kept, count - kept);
    }

    public static void Clear()
    {
        _routines.Clear();
        _bornInFrame = 0;
    }
}
