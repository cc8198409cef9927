/*
 * Forwards the index chosen in a dropdown to its own event, from creation until destruction, so
 * that listeners needn't know the Dropdown itself.
 */
namespace ZelkUI.Binding.Component;

/// <summary>Passes on the choices of the dropdown on the same object.</summary>
public sealed class UIDropdownComponent : SceneComponent
{
    public Dropdown? _dropdown;

    public UiEvent<int> OnDropdownEvent { get; } = new();

    protected override void OnCreated()
    {
        // Throws at creation if the object has no dropdown.
        _dropdown = Object.Get<Dropdown>() ?? throw new NullReferenceException($"Dropdown not found in {Object.Name}");
        _dropdown.OnChanged.Add(OnValueChanged);
    }

    /// <summary>
    /// The field is still null if OnCreated found no dropdown; then there is nothing to remove.
    /// </summary>
    protected override void OnDestroyed() => _dropdown?.OnChanged.Remove(OnValueChanged);

    private void OnValueChanged(int index) => OnDropdownEvent.Raise(index);
}
