namespace Noxel.Loot;

/// <summary>Shows what the player was given as pictures that fly to its counter. The balance itself changes elsewhere.</summary>
public sealed class DropService
{
    [Inject] private IoCProvider<DropManager> _dropManager = null!;

    /// <param name="position">Where the pictures start, measured from the lower left corner of the safe area.</param>
    public void ShowDrop(Drop drop, Vector2 position) => _dropManager.Require().AddDrop(drop, position);

    /// <summary>Lets the pictures start in the middle of the screen.</summary>
    public void ShowDrop(Drop drop) => ShowDrop(drop, _dropManager.Require().Area.Size / 2);

    /// <param name="source">The part of the interface where the pictures start.</param>
    public void ShowDrop(Drop drop, SceneObject source)
    {
        var drops = _dropManager.Require();
        drops.AddDrop(drop, DropFinishPositionFinder.MiddleOf(source, drops.Area));
    }
}

/// <summary>Knows which part of the screen counts each kind of drop.</summary>
public sealed class DropFinishPositionFinder
{
    private readonly List<(DropType Type, SceneObject Container)> _containers = [];

    /// <summary>The middle of the target, measured from the area's lower left corner.</summary>
    public static Vector2 MiddleOf(SceneObject target, RectTransform area)
    {
        var middle = area.ToLocal(((RectTransform)target.Transform).Center);
        return new Vector2(middle.X, middle.Y) + area.Pivot * area.Size;
    }

    /// <summary>Until it is destroyed, the container replaces earlier ones for the same type.</summary>
    public void RegisterContainerForDrop(DropType dropType, SceneObject container) => _containers.Add((dropType, container));

    /// <summary>Where the pictures end: at the counter for this type, or in the upper left corner when there is none.</summary>
    public Vector2 FindFinishPosition(DropType dropType, RectTransform area)
    {
        _containers.RemoveAll(known => !known.Container.Alive);
        return _containers.FindLast(known => known.Type == dropType).Container is { } container ? MiddleOf(container, area) : new Vector2(0, area.Size.Y);
    }
}

public sealed class LootModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<DropService>();
        container.RegisterSingleton<DropFinishPositionFinder>(scope: ScopeType.SCREEN);
    }
}
