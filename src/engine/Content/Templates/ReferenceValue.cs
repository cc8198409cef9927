namespace Engine;

/// <summary>A reference to another object or component of the same copy. It is set after the whole file has been read.</summary>
internal sealed class ReferenceValue : ValuePlan
{
    public ObjectPlan? Object { get; set; }
    public ComponentPlan? Component { get; set; }

    public override object? Make(TreeBuild build) =>
        Component != null ? build[Component] : Object != null ? build[Object] : null;
}
