using System.Runtime.CompilerServices;

namespace Engine.Tests;

public class PendingCallsTests
{
    [Fact]
    public void Work_that_has_ended_is_not_kept_though_nobody_waits_for_it()
    {
        var ended = AddEnded();
        PendingCalls.Add(Task.CompletedTask);
        GC.Collect();
        Assert.False(ended.IsAlive);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference AddEnded()
    {
        var task = Task.FromResult(new object());
        PendingCalls.Add(task);
        return new WeakReference(task);
    }
}
