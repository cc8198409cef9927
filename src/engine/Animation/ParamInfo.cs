namespace Engine;

public enum ParamKind { Float, Int, Bool, Trigger }

/// <summary>A parameter that an animator's transitions test.</summary>
public readonly record struct ParamInfo(string Name, int Id, ParamKind Kind);
