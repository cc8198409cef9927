namespace IoC.Util;

/// <summary>
/// A service that is resolved anew at each call, so from the scope that is innermost then.
/// This is how a service of the whole run reaches one of the current screen.
/// </summary>
public interface IoCProvider<out T>
{
    /// <summary>None when no entered scope registers the type.</summary>
    T Get();

    T Require();
}
