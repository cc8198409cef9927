namespace Noxel.Location;

/// <summary>A parameter of animators, with its hash calculated only once.</summary>
public sealed class AnimatorParam(string name)
{
    public string Name { get; } = name;
    public int Id { get; } = Animator.Hash(name);
}

public static class ObjectStateExtension
{
    /// <summary>States without an animation: animators have no flag for them.</summary>
    private static readonly ObjectState[] _silent =
    [
        ObjectState.NONE, ObjectState.BELT_NOT_SET, ObjectState.WIRE_BROKEN, ObjectState.LACK, ObjectState.NEED_PAGE,
        ObjectState.ANY, ObjectState.FLOOR_FIXED, ObjectState.FLOOR_BROKEN, ObjectState.UN_ACTIVE,
    ];

    /// <summary>The animators' flag for each state, named as in "OpenInward".</summary>
    public static readonly IReadOnlyDictionary<ObjectState, AnimatorParam> ANIMATIONS = Enum.GetValues<ObjectState>()
        .Except(_silent)
        .ToDictionary(state => state, state => new AnimatorParam(Enum.GetName(state)!.UnderscoreToCamelCase()));

    /// <summary>The state's name, as in "openInward". Empty for a number without a name.</summary>
    public static string GetName(this ObjectState state) => Enum.GetName(state)?.UnderscoreToCamelCase().Uncapitalize() ?? "";

    /// <summary>The reverse of <see cref="GetName"/>.</summary>
    public static ObjectState ValueOf(string name) => Enum.Parse<ObjectState>(name.CamelCaseToUnderscore(), ignoreCase: true);

    public static AnimatorParam? GetAnimatorParam(this ObjectState state) => ANIMATIONS.GetValueOrDefault(state);
}
