namespace Engine;

/// <summary>Another object or component of the same copy, found when the whole file is read.</summary>
internal sealed class ReferenceValue : ValuePlan
{
    public ObjectPlan? Object { get; set; }
    public ComponentPlan? Component { get; set; }

    public override object? Make(TreeBuild build) =>
        Component != null ? build[Component] : Object != null ? build[Object] : null;
}
