namespace Engine;

/// <summary>A value that can't change, so that all copies of a template share it.</summary>
internal sealed class FixedValue(object? value) : ValuePlan
{
    public override object? Make(TreeBuild build) => value;
}
