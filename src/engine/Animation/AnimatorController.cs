namespace Engine;

/// <summary>A state machine for animations: the states of an animator, the transitions between them, and the parameters on which these depend.</summary>
public sealed class AnimatorController
{
    private readonly Dictionary<int, int> _places = [];

    internal AnimatorController(string name, IReadOnlyList<ParamInfo> parameters, IReadOnlyList<ClipState> states, ClipState start)
    {
        (Name, Params, States, Start) = (name, parameters, states, start);
        for (var i = 0; i < parameters.Count; i++) _places[parameters[i].Id] = i;
    }

    public string Name { get; }
    public IReadOnlyList<ParamInfo> Params { get; }

    internal IReadOnlyList<ClipState> States { get; }
    internal ClipState Start { get; }

    public bool HasState(string name) => States.Any(state => state.Name == name);

    /// <summary>-1 for an unknown parameter.</summary>
    internal int PlaceOf(int id) => _places.GetValueOrDefault(id, -1);
}
