using System.Reflection;

namespace Engine;

/// <summary>A method that a content file names, with the argument the file gives it, if any.</summary>
internal sealed class NamedCall
{
    private readonly MethodInfo _method;
    private readonly object?[]? _arguments;

    private NamedCall(MethodInfo method, object?[]? arguments) => (_method, _arguments) = (method, arguments);

    /// <summary>
    /// Null when the class has no method of this name for the argument. A text also fits a method that takes another type, if
    /// the text can be converted to that type.
    /// </summary>
    public static NamedCall? Find(Type type, string name, object? argument)
    {
        NamedCall? converted = null;
        for (var t = type; t != null && t != typeof(SceneComponent); t = t.BaseType)
        {
            foreach (var method in MethodsOf(t, name))
            {
                var parameters = method.GetParameters();
                if (argument == null)
                {
                    if (parameters.Length == 0) return new NamedCall(method, null);
                    continue;
                }
                if (parameters.Length != 1) continue;
                if (parameters[0].ParameterType.IsInstanceOfType(argument)) return new NamedCall(method, [argument]);
                if (converted == null && argument is string text && TextValue.Read(parameters[0].ParameterType, text) is { } value)
                    converted = new NamedCall(method, [value]);
            }
        }
        return converted;
    }

    /// <summary>The method of this name that takes one value of the given type, as an event passes it on.</summary>
    public static MethodInfo? FindListener(Type type, string name, Type argument)
    {
        for (var t = type; t != null && t != typeof(SceneComponent); t = t.BaseType)
        {
            foreach (var method in MethodsOf(t, name))
            {
                if (method.ReturnType != typeof(void) || method.GetParameters() is not [{ } parameter]) continue;
                if (parameter.ParameterType.IsAssignableFrom(argument)) return method;
            }
        }
        return null;
    }

    public void Invoke(object target) => _method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, _arguments, null);

    private static IEnumerable<MethodInfo> MethodsOf(Type type, string name)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        return type.GetMethods(own).Where(method => method.Name == name && !method.IsGenericMethodDefinition);
    }
}
