/*
 * Sends continuations through MainQueue, so that they run in order of arrival when the main thread
 * next empties it.
 */
namespace Engine;

/// <summary>Brings the continuations of awaits back to the main thread.</summary>
internal sealed class MainContext : SynchronizationContext
{
    public override void Post(SendOrPostCallback call, object? state) => MainQueue.Post(() => call(state));

    public override void Send(SendOrPostCallback call, object? state)
    {
        // Queuing here and then waiting would block the very thread that empties the queue.
        if (MainQueue.OnMainThread)
        {
            call(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        MainQueue.Post(() =>
        {
            try
            {
                call(state);
            }
            finally
            {
                // Releases the waiting sender even if the call throws.
                done.Set();
            }
        });
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;
}
