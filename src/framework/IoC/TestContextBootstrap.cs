using BehaviourExtension = IoC.Extension.BehaviourExtension;

namespace IoC.Test;

/// <summary>Gives code outside the game's start-up a container of its own.</summary>
public sealed class TestContextBootstrap
{
    private Action<IIoCContainer>? _configure;
    private SceneObject? _gameObject;

    public static TestContextBootstrap Create() => new();

    public TestContextBootstrap SetConfigure(Action<IIoCContainer> configure)
    {
        _configure = configure;
        return this;
    }

    public TestContextBootstrap SetGameObject(SceneObject gameObject)
    {
        _gameObject = gameObject;
        return this;
    }

    public void Boot()
    {
        var container = (_gameObject ?? throw new InvalidOperationException("No scene object for the container")).Add<IoCContainer>();
        BehaviourExtension.SetDependencyInjector(container, container);
        AppContext.Container = container;
        _configure?.Invoke(container);
        // On an active object the container has already entered the scope in its OnCreated.
        if (!container.IsEntered(ScopeType.APP)) container.EnterScope(ScopeType.APP);
    }
}
