/*
 * Holds the member that is to be filled and leaves the search for its value to the subclasses,
 * whose Bind finds it in the view and hands it to SetField.
 */
using System.Reflection;

namespace ZelkUI.Binding.Field;

/// <summary>Fills one member of a controller from its view.</summary>
public abstract class FieldBinding(string? name, MemberInfo member)
{
    private readonly InjectMember _field = new(member);

    public string? Name { get; } = name;

    protected Type FieldType => _field.GetValueType();

    public abstract void Bind(SceneComponent controller, SceneObject prefab);

    public void SetField(SceneComponent controller, object value) => _field.SetValue(controller, value);
}
