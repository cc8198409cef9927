namespace IoC.Api;

/// <summary>Gives services by type and key, looking in the innermost entered scope first.</summary>
public interface IServiceLocator
{
    T Resolve<T>(string? key = null);
    object? Resolve(Type type, string? key = null);

    /// <summary>Every service whose registered type is a <typeparamref name="T"/>, each once. Builds those that do not exist yet.</summary>
    List<T> ResolveCollection<T>();
    List<object?> ResolveCollection(Type type);
}
