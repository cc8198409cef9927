/*
 * Collects in one Data object what is needed to show a list: the controller type, the items, and
 * optional callbacks for parameters, names and loading. A chain starts at one of the Create
 * methods, and the further calls store a setting and return the same model. Typed callbacks are
 * wrapped into delegates over object, so code that reads Data needs no type parameters. The casts
 * inside the wrappers run only when a wrapper is invoked, so a wrong type argument shows up then
 * and not while the model is built.
 */
using System.Collections;

namespace ZelkUI.Core.Model;

/// <summary>Describes a request for one view for each item of a list. Each setter may be called only once.</summary>
public sealed class UiCollectionModel
{
    public UiData Data { get; } = new();

    /// <summary>
    /// The items are copied, so later changes to the source list don't reach the model. A null
    /// collection stays null and can be told from an empty one.
    /// </summary>
    public static UiCollectionModel Create(Type type, IEnumerable? collection) =>
        new() { Data = { Controller = type, Collection = collection == null ? null : [.. collection.Cast<object?>()] } };

    public static UiCollectionModel Create<TC>(IEnumerable? collection) where TC : SceneComponent => Create(typeof(TC), collection);

    /// <summary>Converts an item to the parameters of its view. Without a converter, the item itself is the only parameter.</summary>
    public UiCollectionModel ControllerParamConverter<TP>(Func<TP, object?[]> convertCallback)
    {
        Precondition.Check(Data.ControllerParamsConvertCallback == null, "Повторная установка конвертера");
        // A null item reaches the converter as null if TP is a reference type, but the cast throws
        // if TP is a plain value type such as int.
        Data.ControllerParamsConvertCallback = item => convertCallback((TP)item!);
        return this;
    }

    public UiCollectionModel Container(SceneObject? container)
    {
        Precondition.Check(Data.Container == null,
            $"Повторная установка контейнера '{Data.Container?.Name}' new '{container?.Name ?? "empty contaoner"}'");
        Data.Container = container;
        return this;
    }

    public UiCollectionModel Container(SceneComponent? component) => Container(component?.Object);

    /// <summary>
    /// The cast goes through object because TC may be any reference type, for example an interface
    /// that the controller implements. With a null callback the wrapper does nothing, and the casts
    /// don't run either.
    /// </summary>
    public UiCollectionModel LoadItemCallback<TC, TP>(UIService.LoadUIItemCallback<TC, TP>? callback) where TC : class =>
        SetItemCallback((controller, index, item) => callback?.Invoke((TC)(object)controller!, new UIService.ItemData<TP>(index, (TP)item!)));

    public UiCollectionModel LoadItemCallback<TC, TP>(UIService.LoadUIItemIndexCallback<TC, TP>? callback) where TC : class =>
        SetItemCallback((controller, index, item) => callback?.Invoke((TC)(object)controller!, index, (TP)item!));

    public UiCollectionModel LoadItemCallback<TC>(Action<TC>? callback) where TC : class =>
        SetItemCallback((controller, _, _) => callback?.Invoke((TC)(object)controller!));

    public UiCollectionModel LoadItemCallback(Action<SceneComponent> callback) =>
        SetItemCallback((controller, _, _) => callback(controller!));

    public UiCollectionModel LoadAllCallback(UIService.LoadAllUIItemsCallback loadAllCallback)
    {
        Precondition.Check(Data.LoadAllCallback == null, "LoadAllCallback already set");
        Data.LoadAllCallback = loadAllCallback;
        return this;
    }

    public UiCollectionModel Name<T>(Func<T, string> nameCallback)
    {
        Precondition.Check(Data.NameCallback == null, "Name already set");
        Data.NameCallback = item => nameCallback((T)item!);
        return this;
    }

    /// <summary>
    /// The LoadItemCallback overloads all end here and share one slot, so setting one form rules
    /// out the others.
    /// </summary>
    private UiCollectionModel SetItemCallback(Action<SceneComponent?, int, object?> callback)
    {
        Precondition.Check(Data.LoadItemCallback == null, "LoadItemCallback already set");
        Data.LoadItemCallback = callback;
        return this;
    }

    public sealed class UiData
    {
        public Type Controller { get; set; } = null!;
        public IReadOnlyList<object?>? Collection { get; set; }
        public Func<object?, object?[]>? ControllerParamsConvertCallback { get; set; }
        public SceneObject? Container { get; set; }
        /// <summary>
        /// Takes the controller, the item's index and the item; the wrappers for shorter callbacks
        /// drop what they don't pass on.
        /// </summary>
        public Action<SceneComponent?, int, object?>? LoadItemCallback { get; set; }
        public UIService.LoadAllUIItemsCallback? LoadAllCallback { get; set; }
        public Func<object?, string>? NameCallback { get; set; }
    }
}
