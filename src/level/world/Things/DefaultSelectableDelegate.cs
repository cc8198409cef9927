namespace Noxel.Location;

/// <summary>Selects and outlines a thing, and knows from how far away the player can reach it.</summary>
public sealed class DefaultSelectableDelegate : SceneComponent, ISelectable
{
    private bool _selected;

    /// <summary>Whether the thing can still be selected.</summary>
    public bool Active { get; set; }

    public float ReactDistance { get; private set; }
    public SceneObject Target => Object;

    public bool Selected
    {
        get => _selected;
        set
        {
            if (!Alive) return;
            var selected = value && Active;
            if (Active && selected == _selected) return;
            _selected = selected;
            foreach (var outline in Object.AllInChildren<ISelectionComponent>())
                if (outline.TargetParent is null || outline.TargetParent == Object)
                    outline.Selected = selected;
        }
    }

    public void Init(InteractDistanceModel model)
    {
        Active = true;
        ReactDistance = model.InteractDistance;
    }

    public void Select() => Selected = true;

    public void Deselect() => Selected = false;

    public bool IsReachable(float distance) => distance < ReactDistance;
}
