namespace Benchmarks;

/// <summary>What a measured method may cost at most; the table shows it beside the median.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class LimitAttribute(double milliseconds) : Attribute
{
    public double Milliseconds { get; } = milliseconds;
}
