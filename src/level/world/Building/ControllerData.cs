namespace Noxel.Location;

/// <summary>The controller class of one kind of thing, and how a new controller is given its model.</summary>
public sealed record ControllerData(WorldObjectType Type, Type Controller, ControllerBinding Binding, Action<SceneComponent, PrefabModel> Initializer)
{
    public static ControllerData Plain<TController, TModel>(WorldObjectType type)
        where TController : SceneComponent, IWorldObjectController<TModel> where TModel : PrefabModel =>
        new(type, typeof(TController), ControllerBinding.PLAIN, Init<TController, TModel>);

    /// <summary>For things with states: the model gets the transitions of its kind before the controller is initialised.</summary>
    public static ControllerData State<TController>(WorldObjectType type)
        where TController : SceneComponent, IWorldObjectController<StateModel> =>
        new(type, typeof(TController), ControllerBinding.STATE, Init<TController, StateModel>);

    /// <summary>For controllers that are initialised in their own way. Errors are thrown to the code that creates the thing, not just logged.</summary>
    public static ControllerData Own<TController, TModel>(WorldObjectType type, Action<TController, TModel> initializer)
        where TController : SceneComponent where TModel : PrefabModel =>
        new(type, typeof(TController), ControllerBinding.OWN, (controller, model) => initializer((TController)controller, (TModel)model));

    private static void Init<TController, TModel>(SceneComponent controller, PrefabModel model)
        where TController : SceneComponent, IWorldObjectController<TModel> where TModel : PrefabModel =>
        ((TController)controller).Init((TModel)model);
}

public enum ControllerBinding
{
    PLAIN,
    STATE,
    OWN,
}
