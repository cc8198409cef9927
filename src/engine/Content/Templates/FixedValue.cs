namespace Engine;

/// <summary>A value that no copy can change, so all share it.</summary>
internal sealed class FixedValue(object? value) : ValuePlan
{
    public override object? Make(TreeBuild build) => value;
}
