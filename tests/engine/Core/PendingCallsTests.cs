/*
 * Checks that a completed task added to PendingCalls can be garbage collected.
 */
using System.Runtime.CompilerServices;

namespace Engine.Tests;

public class PendingCallsTests
{
    [Fact]
    public void Finished_tasks_are_released_even_if_nobody_waits_for_them()
    {
        var ended = AddEnded();
        PendingCalls.Add(Task.CompletedTask);
        GC.Collect();
        Assert.False(ended.IsAlive);
    }

    /// <summary>
    /// Not inlined, so that no stack slot of the test still holds the task during the collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference AddEnded()
    {
        var task = Task.FromResult(new object());
        PendingCalls.Add(task);
        return new WeakReference(task);
    }
}
