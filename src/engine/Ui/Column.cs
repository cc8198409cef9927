namespace Engine;

/// <summary>Places its children from top to bottom.</summary>
public sealed class Column : LineGroup
{
    private protected override int MainAxis => 1;
}
