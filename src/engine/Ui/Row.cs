namespace Engine;

/// <summary>Places its children from left to right.</summary>
public sealed class Row : LineGroup
{
    private protected override int MainAxis => 0;
}
