/*
 * Keeps fixed keys but runs the value plans again for each copy. A member without a setter keeps
 * its own dictionary, which is emptied and refilled.
 */
using System.Collections;

namespace Engine;

/// <summary>Makes a new dictionary for each copy of a template.</summary>
internal sealed class MapValue(Type mapType, List<(object Key, ValuePlan Value)> entries) : ValuePlan
{
    public override object Make(TreeBuild build) => Fill((IDictionary)Activator.CreateInstance(mapType)!, build);

    public override void Put(object owner, Member member, TreeBuild build)
    {
        if (member.CanSet) member.Set(owner, Make(build));
        else Fill((IDictionary)member.Get(owner)!, build);
    }

    private IDictionary Fill(IDictionary map, TreeBuild build)
    {
        map.Clear();
        // The indexer lets a later entry replace an earlier one with an equal key.
        foreach (var (key, value) in entries) map[key] = value.Make(build);
        return map;
    }
}
