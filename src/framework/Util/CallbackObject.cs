namespace ZelkCommons.Util;

public interface ICallbackObject
{
    void Invoke();
}

public interface ICallbackObject<in T>
{
    void Invoke(T param);
}

public interface ICallbackObject<in T1, in T2>
{
    void Invoke(T1 param1, T2 param2);
}

public sealed class CallbackObject(Action callback) : ICallbackObject
{
    public void Invoke() => callback();
}

public sealed class CallbackObject<T>(Action<T> callback) : ICallbackObject<T>
{
    public void Invoke(T param) => callback(param);
}

public sealed class CallbackObject<T1, T2>(Action<T1, T2> callback) : ICallbackObject<T1, T2>
{
    public void Invoke(T1 param1, T2 param2) => callback(param1, param2);
}

/// <summary>Hands a fixed second argument to its callback.</summary>
public sealed class CallbackObjectParam<T, TParam>(Action<T, TParam> callback, TParam fixedParam) : ICallbackObject<T>
{
    public void Invoke(T param) => callback(param, fixedParam);
}
