namespace Noxel.Tests.Game.Start;

/// <summary>The server's clock, moved by hand.</summary>
internal sealed class PassingTime(DateTimeOffset now) : TimeProvider
{
    public DateTimeOffset Now { get; set; } = now;

    public override DateTimeOffset GetUtcNow() => Now;
}
