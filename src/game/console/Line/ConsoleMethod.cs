using System.Globalization;
using System.Reflection;

namespace Noxel.Console;

/// <summary>A command as it is typed: its name, then its parameters in their order.</summary>
public sealed class ConsoleMethod(string name, string help, MethodInfo method)
{
    private readonly ParameterInfo[] _parameters = method.GetParameters();

    public string Name { get; } = name;
    public string Help { get; } = help;

    /// <summary>How the command is typed, as in "buttons &lt;buttonsValue&gt; &lt;userId&gt;".</summary>
    public string Usage => string.Join(' ', _parameters.Select(parameter => $"<{parameter.Name}>").Prepend(Name));

    /// <exception cref="FormatException">The words don't fit. The message says what was expected.</exception>
    public void Call(IReadOnlyList<string> words)
    {
        if (words.Count < _parameters.Length)
            throw Wrong($"{_parameters[words.Count].Name} is missing: {Describe(_parameters[words.Count])}");
        if (words.Count > _parameters.Length)
            throw Wrong($"'{words[_parameters.Length]}' is too much");
        var values = _parameters.Select((parameter, i) => Read(parameter, words[i])).ToArray();
        method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, values, null);
    }

    /// <summary>What the parameter may be; empty when it can be anything.</summary>
    public IEnumerable<string> ChoicesFor(int parameter)
    {
        if (parameter >= _parameters.Length) return [];
        if (_parameters[parameter].ParameterType == typeof(bool)) return ["true", "false"];
        return _parameters[parameter].GetCustomAttribute<ChoicesAttribute>()?.List() ?? [];
    }

    private static string Describe(ParameterInfo parameter) =>
        parameter.ParameterType == typeof(int) ? "a whole number" : parameter.ParameterType == typeof(bool) ? "true or false" : "a text";

    private object Read(ParameterInfo parameter, string word)
    {
        if (parameter.ParameterType == typeof(string)) return word;
        if (parameter.ParameterType == typeof(int) && int.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)) return number;
        if (parameter.ParameterType == typeof(bool) && bool.TryParse(word, out var flag)) return flag;
        throw Wrong($"{parameter.Name} must be {Describe(parameter)}, not '{word}'");
    }

    private FormatException Wrong(string why) => new($"{why}. Expected: {Usage}");
}
