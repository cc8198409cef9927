namespace Engine;

/// <summary>Makes a new object of a plain class or struct for each copy of a template, and sets its fields.</summary>
internal sealed class RecordValue(Type type, List<(Member Member, ValuePlan Value)> fields) : ValuePlan
{
    public override object Make(TreeBuild build) => Fill(Records.New(type), build);

    public override void Put(object owner, Member member, TreeBuild build)
    {
        if (member.CanSet) member.Set(owner, Make(build));
        else Fill(member.Get(owner)!, build);
    }

    private object Fill(object record, TreeBuild build)
    {
        foreach (var (member, value) in fields) value.Put(record, member, build);
        return record;
    }
}
