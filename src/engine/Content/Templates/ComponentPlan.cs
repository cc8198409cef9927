namespace Engine;

/// <summary>One component of a template and the fields that are set on it.</summary>
internal sealed class ComponentPlan(Type type, FilePlace place)
{
    private readonly List<(Member Member, ValuePlan Value)> _values = [];

    public Type Type { get; } = type;

    /// <summary>The last element that set the component's fields.</summary>
    public FilePlace Place { get; set; } = place;

    /// <summary>Whether the component was added only because another one needs it. An element for its class then fills this component and adds no second one.</summary>
    public bool Implied { get; set; }

    /// <summary>The component's index among all components of the finished tree; -1 when the tree doesn't contain it.</summary>
    public int Index { get; set; } = -1;

    /// <summary>If a member is set more than once, the last value counts.</summary>
    public void Set(Member member, ValuePlan value)
    {
        var known = _values.FindIndex(entry => entry.Member == member);
        if (known < 0) _values.Add((member, value));
        else _values[known] = (member, value);
    }

    public void Fill(SceneComponent component, TreeBuild build)
    {
        foreach (var (member, value) in _values)
        {
            try
            {
                value.Put(component, member, build);
            }
            catch (Exception error)
            {
                Log.Exception(error, component);
            }
        }
    }
}
