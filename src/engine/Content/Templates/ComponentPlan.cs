namespace Engine;

/// <summary>One component of a template and the fields that are set on it.</summary>
internal sealed class ComponentPlan(Type type, FilePlace place)
{
    private readonly List<(Member Member, ValuePlan Value)> _values = [];

    public Type Type { get; } = type;

    /// <summary>The last element that set the component's fields.</summary>
    public FilePlace Place { get; set; } = place;

    /// <summary>Added because another component needs it. If the file names this component later, that means this one and adds no second.</summary>
    public bool Implied { get; set; }

    /// <summary>Its index among all components of the finished tree; -1 when it is not part of it.</summary>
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
