namespace Noxel.Console;

/// <summary>Makes a public static method a command. Its parameters are texts, whole numbers or flags.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ConsoleMethodAttribute(string name, string help) : Attribute
{
    public string Name { get; } = name;
    public string Help { get; } = help;
}

/// <summary>The texts that the console proposes for a parameter. The command itself decides what it accepts.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public abstract class ChoicesAttribute : Attribute
{
    public abstract IEnumerable<string> List();
}

/// <summary>Proposes the members of an enum.</summary>
public sealed class OneOfAttribute<T> : ChoicesAttribute where T : struct, Enum
{
    public override IEnumerable<string> List() => Enum.GetNames<T>().Select(name => name.ToLowerInvariant());
}
