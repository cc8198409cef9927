/*
 * Names the four kinds of animator parameter and converts them to and from the animator's own
 * ParamKind. The two conversions mirror each other, so a new kind needs an arm in both.
 */
namespace ZelkCommons.Animations;

public enum AnimatorParamType
{
    [TransferEnumValue] FLOAT = 0,
    [TransferEnumValue] INT = 1,
    [TransferEnumValue] BOOL = 2,
    [TransferEnumValue] TRIGGER = 3,
}

public static class AnimationParamTypeExtensions
{
    /// <summary>
    /// An undefined number, such as (AnimatorParamType)9, throws instead of passing as some other
    /// kind.
    /// </summary>
    public static ParamKind ToControllerType(this AnimatorParamType type) => type switch
    {
        AnimatorParamType.FLOAT => ParamKind.Float,
        AnimatorParamType.INT => ParamKind.Int,
        AnimatorParamType.BOOL => ParamKind.Bool,
        AnimatorParamType.TRIGGER => ParamKind.Trigger,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };

    public static AnimatorParamType ToAnimatorParamType(this ParamKind type) => type switch
    {
        ParamKind.Float => AnimatorParamType.FLOAT,
        ParamKind.Int => AnimatorParamType.INT,
        ParamKind.Bool => AnimatorParamType.BOOL,
        ParamKind.Trigger => AnimatorParamType.TRIGGER,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };
}
