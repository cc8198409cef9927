using System.Reflection;

namespace Engine;

/// <summary>The listeners that a template adds to an event. Any class with an "Add" method for listeners counts as an event.</summary>
internal sealed class EventValue(Type eventType, List<EventValue.Listener> listeners) : ValuePlan
{
    /// <summary>Has either a call with the argument from the file, or a method that takes the value of the event.</summary>
    internal sealed class Listener(ReferenceValue target)
    {
        public ReferenceValue Target { get; } = target;
        public NamedCall? Call { get; set; }
        public MethodInfo? Method { get; set; }
    }

    /// <summary>The method that adds listeners; null when the class is not an event.</summary>
    public static MethodInfo? AddMethod(Type type) => type.GetMethods().FirstOrDefault(method =>
        method.Name == "Add" && method.GetParameters() is [{ } parameter] && ValueType(parameter.ParameterType, out _));

    /// <summary>The type of the value that the event passes to its listeners; null when there is none.</summary>
    public static Type? ArgumentOf(MethodInfo add)
    {
        ValueType(add.GetParameters()[0].ParameterType, out var value);
        return value;
    }

    public override object Make(TreeBuild build) => Fill(Records.New(eventType), build);

    public override void Put(object owner, Member member, TreeBuild build)
    {
        var own = member.Get(owner);
        if (own == null) member.Set(owner, Make(build));
        else Fill(own, build);
    }

    private static bool ValueType(Type listener, out Type? value)
    {
        value = listener.IsGenericType && listener.GetGenericTypeDefinition() == typeof(Action<>) ? listener.GetGenericArguments()[0] : null;
        return value != null || listener == typeof(Action);
    }

    private object Fill(object own, TreeBuild build)
    {
        var add = AddMethod(own.GetType())!;
        foreach (var listener in listeners)
        {
            if (listener.Target.Make(build) is not { } target) continue;
            add.Invoke(own, [DelegateFor(listener, target, ArgumentOf(add))]);
        }
        return own;
    }

    private static Delegate DelegateFor(Listener listener, object target, Type? value)
    {
        if (listener.Method is { } method) return method.CreateDelegate(typeof(Action<>).MakeGenericType(value!), target);
        var call = listener.Call!;
        if (value == null) return () => call.Invoke(target);
        return (Delegate)typeof(EventValue).GetMethod(nameof(Ignoring), BindingFlags.Static | BindingFlags.NonPublic)!
            .MakeGenericMethod(value).Invoke(null, [call, target])!;
    }

    private static Action<T> Ignoring<T>(NamedCall call, object target) => _ => call.Invoke(target);
}
