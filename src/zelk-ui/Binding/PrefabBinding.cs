/*
 * Turns the attributes of one controller class into lists of bindings and applies them to any
 * number of views. Extract must run before Bind, because with empty lists Bind would only add and
 * inject the controller. Bind then fills the members, adds the input listeners and calls the
 * created method last, so that this method finds a complete controller. The bindings hold no view;
 * controller and view are passed to them at each Bind.
 */
using System.Reflection;

namespace ZelkUI.Binding;

/// <summary>Binds controllers of one class to their views, as the attributes on the class's members say.</summary>
public sealed class PrefabBinding(Type controllerType)
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<PrefabBinding>();

    /// <summary>
    /// The bindings are kept by kind, so Bind applies them in a fixed order, whatever the order of
    /// the members in the class.
    /// </summary>
    private readonly List<ObjectBinding> _childBindings = [];
    private readonly List<ComponentBinding> _componentBindings = [];
    private readonly List<TextBindingImpl> _textBindings = [];
    private readonly List<MethodBinding> _methodsBindings = [];
    private bool _extracted;
    /// <summary>
    /// Null if no method has UICreatedAttribute, and then nothing is called. If several have it,
    /// the last one read is kept.
    /// </summary>
    private MethodInfo? _initMethod;

    /// <summary>Reads the attributes, once.</summary>
    public void Extract()
    {
        if (_extracted) return;
        // ClassMembers keeps one member for each name, and the derived class comes first. Of
        // overloaded methods only one is therefore read, so handlers need names of their own.
        foreach (var field in ClassMembers.Of(controllerType, (type, flags) => type.GetFields(flags))) ExtractField(field);
        foreach (var property in ClassMembers.Of(controllerType, (type, flags) => type.GetProperties(flags))) ExtractField(property);
        foreach (var method in ClassMembers.Of(controllerType, (type, flags) => type.GetMethods(flags))) ExtractMethod(method);
        _extracted = true;
    }

    /// <summary>Adds the controller to the view's root if it is not there, binds it and runs its created method.</summary>
    /// <param name="attachChildDelegate">Gives a child of the view a controller of its own.</param>
    public void Bind(SceneObject prefab, Action<SceneObject, Type> attachChildDelegate, object?[] initParams)
    {
        // A controller that is already on the root is reused. Inject runs before all the bindings
        // and before the created method.
        var controller = prefab.GetOrCreateComponent(controllerType);
        controller.Inject();
        foreach (var binding in _childBindings) binding.Bind(controller, prefab);
        foreach (var binding in _componentBindings)
        {
            // The child's controller must be attached before the next step, which looks for a
            // component of that very type and throws if it is missing. Without a name the
            // controller goes on the view's root.
            if (binding.BindController)
                attachChildDelegate(binding.Name == null ? prefab : prefab.RequireChildRecursive(binding.Name, true), binding.ComponentType);
            binding.Bind(controller, prefab);
        }
        foreach (var binding in _textBindings) binding.Bind(controller, prefab);
        foreach (var binding in _methodsBindings) binding.Bind(controller, prefab);
        // Runs once the members are set and the listeners added, so the created method can use
        // both.
        if (_initMethod != null) Init(_initMethod, controller, initParams);
    }

    private void ExtractField(MemberInfo member)
    {
        // Other attributes on the member are passed over. A member with several binding attributes
        // gets one binding for each.
        foreach (var declaration in member.GetCustomAttributes(inherit: false))
        {
            switch (declaration)
            {
                // A scene object needs a name, so null fails here, while the attributes are read.
                // For a component null means the root, and for a text it throws only in Bind.
                case UIObjectBindingAttribute { Name: null }:
                    throw new NullReferenceException("child name='' not found");
                case UIObjectBindingAttribute child:
                    _childBindings.Add(new ObjectBinding(child.Name, member));
                    break;
                case UIComponentBindingAttribute component:
                    _componentBindings.Add(new ComponentBinding(component.Name, member, component.Bind));
                    break;
                case UITextBindingAttribute text:
                    _textBindings.Add(new TextBindingImpl(text.Name, member));
                    break;
            }
        }
    }

    private void ExtractMethod(MethodInfo method)
    {
        // Attributes are not taken from an overridden method, so an override must repeat them to
        // stay a handler.
        foreach (var declaration in method.GetCustomAttributes(inherit: false))
        {
            // A method may have several input attributes, and each adds a binding. With
            // UIOnClickAttribute and UIOnLongClickAttribute it is called for both inputs.
            if (declaration is UICreatedAttribute) _initMethod = method;
            else if (declaration is UIMethodAttribute input) _methodsBindings.Add(BindingFor(input, method));
        }
    }

    /// <summary>
    /// A new subclass of UIMethodAttribute needs a case here, or Extract throws as soon as a
    /// controller uses it.
    /// </summary>
    private static MethodBinding BindingFor(UIMethodAttribute input, MethodInfo method) => input switch
    {
        UIOnClickAttribute => new ClickBinding(input.Name, method),
        UIOnChangeAttribute => new ChangeBinding(input.Name, method),
        UIOnTabAttribute => new TabSelectedBinding(input.Name, method),
        UIOnToggleAttribute => new ToggleBinding(input.Name, method),
        UIOnLongClickAttribute => new LongTapBinding(input.Name, method),
        UIOnSwipeAttribute => new SwipeBinding(input.Name, method),
        UIOnDoubleTapAttribute => new DoubleTapBinding(input.Name, method),
        UIOnAnyTouchAttribute touch => new AnyTouchBinding(input.Name, touch.FireOnUp, method),
        UIOnDropdownAttribute => new DropdownBinding(input.Name, method),
        UIOnJoystickAttribute => new JoystickBinding(input.Name, method),
        UIOnDragAttribute => new DragBinding(input.Name, method),
        UIOnDragCompleteAttribute => new DragCompleteBinding(input.Name, method),
        _ => throw new ArgumentOutOfRangeException(nameof(input), input, null),
    };

    /// <summary>If the parameters don't fit, that is logged, and the view is made all the same.</summary>
    private void Init(MethodInfo method, SceneComponent controller, object?[] initParams)
    {
        var name = controller.Name;
        try
        {
            // Invoked without DoNotWrapExceptions, so an exception from the method itself arrives
            // as TargetInvocationException. An ArgumentException thrown inside the method is thus
            // not mistaken for parameters that don't fit.
            method.Invoke(controller, initParams);
        }
        catch (TargetParameterCountException)
        {
            _logger.Error($"Incorrect parameters count at init method call for object '{name}' with class '{controllerType.Name}'");
        }
        catch (ArgumentException)
        {
            // Both lists end each type with a comma, and a null value leaves its place empty. For
            // a method with (string, int) and the values 5 and null, wanted is "System.String,
            // System.Int32, " and given is "System.Int32, , ".
            var wanted = string.Concat(method.GetParameters().Select(parameter => parameter.ParameterType.FullName + ", "));
            var given = string.Concat(initParams.Select(value => value?.GetType().FullName + ", "));
            var prefab = controllerType.GetCustomAttribute<UIControllerAttribute>()?.Prefab ?? "Unknown prefab";
            _logger.Error($"Incorrect parameters type wait :{wanted} but get: {given}', prefab name '{prefab}'");
        }
        catch (TargetInvocationException error)
        {
            // An error in the created method, unlike wrong parameters, reaches the caller of Bind,
            // and without its wrapper. The stack trace is logged before the throw, which starts a
            // new trace from here.
            var cause = error.InnerException ?? error;
            _logger.Error($"Exception at invoke init with message '{cause.Message}' {cause.StackTrace}");
            throw cause;
        }
    }
}
