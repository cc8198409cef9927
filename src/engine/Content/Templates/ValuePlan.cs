namespace Engine;

/// <summary>How a field of a template gets its value in each copy.</summary>
internal abstract class ValuePlan
{
    public abstract object? Make(TreeBuild build);

    public virtual void Put(object owner, Member member, TreeBuild build) => member.Set(owner, Make(build));
}
