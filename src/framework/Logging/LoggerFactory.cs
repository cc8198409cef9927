namespace Vantor.Logger;

/// <summary>Gives each class its logger, named after the class without its namespace.</summary>
public static class LoggerFactory
{
    public static IVantorLogger GetLogger<T>() => GetLogger(typeof(T).Name);

    public static IVantorLogger GetLogger(string name) =>
        LoggerConfigurator.ActiveLogger == LoggerType.FRAMEWORK ? new FrameworkLogger(name) : new NullLogger();
}

public enum LoggerType
{
    FRAMEWORK = 0,
}
