/*
 * Gathers the settings for showing one view in a Data object. Create fixes the controller type and
 * its parameters, and the chained calls add a container, a name and a load callback, returning the
 * same model. A container is given either as a ContainerType or as a scene object, and one
 * excludes the other. Both forms of LoadCallback share one slot too.
 */
namespace ZelkUI.Core.Model;

/// <summary>
/// Describes a request for one view: its controller and parameters, where to put it and what to call then. Each setter may be
/// called only once.
/// </summary>
public sealed class UiModel
{
    public UiData Data { get; } = new();

    /// <summary>
    /// With no arguments after the type, InitParameters is an empty array. A lone null literal is
    /// taken as the array itself, so InitParameters is null.
    /// </summary>
    public static UiModel Create(Type controller, params object?[]? initParameters) =>
        new() { Data = { Controller = controller, InitParameters = initParameters } };

    public static UiModel Create<TC>(params object?[]? initParameters) where TC : SceneComponent => Create(typeof(TC), initParameters);

    public UiModel Container(ContainerType containerType)
    {
        RequireNoContainer(containerType.ToString());
        Data.ContainerType = containerType;
        return this;
    }

    /// <summary>Null leaves the view without a container.</summary>
    public UiModel Container(SceneObject? container)
    {
        RequireNoContainer(container?.Name ?? "empty contaoner");
        Data.Container = container;
        return this;
    }

    public UiModel Container(SceneComponent? component) => Container(component?.Object);

    public UiModel Name(string? name)
    {
        Precondition.Check(Data.Name == null);
        Data.Name = name;
        return this;
    }

    public UiModel LoadCallback(Action<SceneObject> loadCallback)
    {
        Precondition.Check(Data.LoadCallback == null);
        // The callback gets the controller's scene object, so this delegate must be invoked with a
        // controller that isn't null.
        Data.LoadCallback = controller => loadCallback(controller!.Object);
        return this;
    }

    public UiModel LoadCallback<T>(UIService.LoadUICallback<T> loadCallback) where T : class
    {
        Precondition.Check(Data.LoadCallback == null, "Callback already set");
        // Going through object lets T be an interface. A controller that isn't a T fails when the
        // delegate is invoked, not here.
        Data.LoadCallback = controller => loadCallback((T)(object)controller!);
        return this;
    }

    /// <summary>
    /// Both kinds are checked whichever one is being set: once a type other than NONE is stored, a
    /// scene object is refused as well, and the other way round.
    /// </summary>
    private void RequireNoContainer(string newName)
    {
        Precondition.Check(Data.ContainerType == ContainerType.NONE, Repeated(Data.ContainerType.ToString()));
        Precondition.Check(Data.Container == null, Repeated(Data.Container?.Name));

        string Repeated(string? oldName) => $"Повторная установка контейнера '{oldName}' new '{newName}'";
    }

    public sealed class UiData
    {
        public Type Controller { get; set; } = null!;
        public SceneObject? Container { get; set; }
        public ContainerType ContainerType { get; set; }
        public object?[]? InitParameters { get; set; }
        public Action<SceneComponent?>? LoadCallback { get; set; }
        public string? Name { get; set; }
    }
}
