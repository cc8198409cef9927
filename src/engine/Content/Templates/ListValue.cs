/*
 * Runs the item plans again for each copy, so that references among them point into that copy.
 * Make gives a new collection, while Put refills the existing one if its member has no setter.
 */
using System.Collections;

namespace Engine;

/// <summary>Makes a new list or array for each copy of a template.</summary>
internal sealed class ListValue(Type itemType, bool array, List<ValuePlan> items) : ValuePlan
{
    private readonly Type _listType = typeof(List<>).MakeGenericType(itemType);

    public override object Make(TreeBuild build)
    {
        if (!array) return Fill((IList)Activator.CreateInstance(_listType)!, build);
        var made = Array.CreateInstance(itemType, items.Count);
        for (var i = 0; i < items.Count; i++) made.SetValue(items[i].Make(build), i);
        return made;
    }

    public override void Put(object owner, Member member, TreeBuild build)
    {
        if (member.CanSet) member.Set(owner, Make(build));
        else Fill((IList)member.Get(owner)!, build);
    }

    private IList Fill(IList list, TreeBuild build)
    {
        // Drops what the owner's constructor may have added, so only the template's items remain.
        list.Clear();
        foreach (var item in items) list.Add(item.Make(build));
        return list;
    }
}
