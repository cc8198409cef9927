/*
 * Holds a parameter of any of the four types in a single float, with the type beside it. The
 * Create methods encode the value, and the getters decode it after Require has compared the type.
 */
namespace ZelkCommons.Animations;

/// <summary>One parameter of an animator with its value.</summary>
public readonly struct AnimatorParamValue(string name, AnimatorParamType type, float value)
{
    public string Name { get; } = name;
    public AnimatorParamType Type { get; } = type;

    /// <summary>True and a set trigger are 1.</summary>
    public float RawValue { get; } = value;
    /// <summary>
    /// Computed once here, so that applying the value again needs no new hashing.
    /// </summary>
    public int NameHash { get; } = Animator.Hash(name);

    /// <summary>The same parameter with the opposite truth value.</summary>
    public AnimatorParamValue InversedParamValue => new(Name, Type, BoolToFloat(RawValue == 0));

    public static AnimatorParamValue CreateFloatParam(string name, float value) => new(name, AnimatorParamType.FLOAT, value);

    /// <summary>
    /// A float holds whole numbers exactly up to 16777216; 16777217 would be stored as 16777216.
    /// </summary>
    public static AnimatorParamValue CreateIntParam(string name, int value) => new(name, AnimatorParamType.INT, value);

    public static AnimatorParamValue CreateBoolParam(string name, bool value) => new(name, AnimatorParamType.BOOL, BoolToFloat(value));

    public static AnimatorParamValue CreateTriggerParam(string name, bool needSetTrigger) =>
        new(name, AnimatorParamType.TRIGGER, BoolToFloat(needSetTrigger));

    /// <summary>
    /// float.MinValue is the lowest finite float, not the smallest positive one.
    /// </summary>
    public static AnimatorParamValue CreateEmpty() => new("", AnimatorParamType.FLOAT, float.MinValue);

    public static float BoolToFloat(bool b) => b ? 1 : 0;

    /// <summary>
    /// Anything but zero is true, so 0.5 and -1 count as true too.
    /// </summary>
    public static bool FloatToBool(float f) => f != 0;

    public float GetFloat() => Require(AnimatorParamType.FLOAT, "float");

    /// <summary>
    /// The cast cuts towards zero: a raw 2.9, possible only through the constructor, gives 2.
    /// </summary>
    public int GetInt() => (int)Require(AnimatorParamType.INT, "int");

    public bool GetBool() => FloatToBool(Require(AnimatorParamType.BOOL, "bool"));

    public bool IsSetTrigger() => FloatToBool(Require(AnimatorParamType.TRIGGER, "trigger"));

    private float Require(AnimatorParamType type, string wanted) => Type == type
        ? RawValue
        : throw new InvalidOperationException($"Parameter {Name} has type {Type}, but was tried to get {wanted} value");
}
