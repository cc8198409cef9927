/*
 * Fills a text member with an adapter that is added to the named child, chosen by the component
 * the child has. A name is required here: null does not stand for the view's root but throws.
 */
using System.Reflection;

namespace ZelkUI.Binding.Field;

/// <summary>Adds an adapter to the child that fits the component which shows its text.</summary>
public sealed class TextBindingImpl(string? name, MemberInfo member) : FieldBinding(name, member)
{
    private readonly IVantorLogger _logger = LoggerFactory.GetLogger<TextBindingImpl>();

    public override void Bind(SceneComponent controller, SceneObject prefab)
    {
        if (Name == null) throw new NullReferenceException($"Binding game object name is null for in prefab '{prefab.Name}'");
        var child = prefab.GetChildRecursive(Name, true)
            ?? throw new ArgumentException($"game object not found '{Name}' in prefab '{prefab.Name}'");
        // Covers both adding the adapter and setting the member, for instance when the member's
        // type does not accept the adapter. The error is logged with the names, then goes on to
        // the caller.
        try
        {
            SetField(controller, child.Add(AdapterFor(child)));
        }
        catch (Exception error)
        {
            _logger.Error($"Error at set field '{Name}' at prefab '{prefab.Name}'", error);
            throw;
        }
    }

    /// <summary>
    /// The order of the cases matters: RichInputField must come before the general input field,
    /// which would match it too. A child with both an InputField and a UILabel gets the input
    /// adapter; one with neither gets the label adapter.
    /// </summary>
    private static Type AdapterFor(SceneObject child) => child.Get<InputField>() switch
    {
        RichInputField => typeof(RichInputTextBindingComponent),
        not null => typeof(InputTextBindingComponent),
        _ when child.Get<UILabel>() != null => typeof(StyledTextBindingComponent),
        _ => typeof(LabelTextBindingComponent),
    };
}
