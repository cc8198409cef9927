namespace Engine;

/// <summary>A transition from one state to another, open when all its conditions hold.</summary>
/// <param name="Seconds">How long the change takes.</param>
/// <param name="Exit">How far the clip must have been played, 1 being its end; null when that doesn't matter.</param>
internal sealed record StateWay(ClipState To, float Seconds, float? Exit, Condition[] Conditions);

/// <summary>Compares a parameter, by its place in the controller, with a number.</summary>
internal readonly record struct Condition(int Param, char Compare, float Value)
{
    public bool Holds(float[] values) => Compare switch
    {
        '>' => values[Param] > Value,
        '<' => values[Param] < Value,
        '!' => values[Param] != Value,
        _ => values[Param] == Value,
    };
}
