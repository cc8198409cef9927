using Engine;

namespace ZelkCommons.Animations;

/// <summary>One parameter of an animator with its value.</summary>
public struct AnimatorParamValue
{
    private string _name;
    private AnimatorParamType _type;
    private float _rawValue;
    private int _nameHash;

    public AnimatorParamValue(string name, AnimatorParamType type, float value)
    {
        _name = name;
        _type = type;
        _rawValue = value;
        _nameHash = Animator.Hash(name);
    }

    public readonly string Name => _name ?? "";
    public readonly AnimatorParamType Type => _type;

    /// <summary>Truth and set triggers are 1.</summary>
    public readonly float RawValue => _rawValue;

    /// <summary>A value read from a template has none yet.</summary>
    public int NameHash => _nameHash != 0 ? _nameHash : _nameHash = Animator.Hash(Name);

    /// <summary>The same parameter, set where this is not.</summary>
    public readonly AnimatorParamValue InversedParamValue => new(Name, _type, BoolToFloat(_rawValue == 0));

    public static AnimatorParamValue CreateFloatParam(string name, float value) => new(name, AnimatorParamType.FLOAT, value);

    public static AnimatorParamValue CreateIntParam(string name, int value) => new(name, AnimatorParamType.INT, value);

    public static AnimatorParamValue CreateBoolParam(string name, bool value) => new(name, AnimatorParamType.BOOL, BoolToFloat(value));

    public static AnimatorParamValue CreateTriggerParam(string name, bool needSetTrigger) =>
        new(name, AnimatorParamType.TRIGGER, BoolToFloat(needSetTrigger));

    public static AnimatorParamValue CreateEmpty() => new("", AnimatorParamType.FLOAT, float.MinValue);

    public static float BoolToFloat(bool b) => b ? 1 : 0;

    public static bool FloatToBool(float f) => f != 0;

    public readonly float GetFloat() => Require(AnimatorParamType.FLOAT, "float");

    public readonly int GetInt() => (int)Require(AnimatorParamType.INT, "int");

    public readonly bool GetBool() => FloatToBool(Require(AnimatorParamType.BOOL, "bool"));

    public readonly bool IsSetTrigger() => FloatToBool(Require(AnimatorParamType.TRIGGER, "trigger"));

    private readonly float Require(AnimatorParamType type, string wanted) => _type == type
        ? _rawValue
        : throw new InvalidOperationException($"Parameter {Name} has type {_type}, but was tried to get {wanted} value");
}
