namespace Engine;

/// <summary>Lets all routines take their next step. One that starts during the pass goes on in the next frame.</summary>
internal static class RoutineRunner
{
    private static readonly List<Routine> Routines = [];

    private static int _bornInFrame;

    public static void Add(Routine routine)
    {
        Routines.Add(routine);
        _bornInFrame++;
    }

    /// <summary>Marks the start of a frame: what is added from now on waits for the next one.</summary>
    public static void BeginFrame() => _bornInFrame = 0;

    public static void Pass()
    {
        var count = Routines.Count - _bornInFrame;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var routine = Routines[i];
            if (routine.Advance()) Routines[kept++] = routine;
        }
        Routines.RemoveRange(kept, count - kept);
    }

    public static void Clear()
    {
        Routines.Clear();
        _bornInFrame = 0;
    }
}
