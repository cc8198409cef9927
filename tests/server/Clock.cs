/*
 * Gives tests a UTC time that stands still until they move it.
 */
namespace GameServer.Tests;

internal sealed class Clock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2026, 6, 1, 12, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;

    public void Pass(double hours) => Now += TimeSpan.FromHours(hours);
}
