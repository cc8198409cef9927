namespace Noxel.Loot;

/// <summary>Shows what the player was given flying to where it is counted. The balance itself changes elsewhere.</summary>
public sealed class DropService
{
    [Inject] private IoCProvider<DropManager> _dropManager = null!;

    /// <param name="position">From the lower left corner of the safe area.</param>
    public void ShowDrop(Drop drop, Vector2 position) => _dropManager.Require().AddDrop(drop, position);

    /// <summary>From the middle of the screen.</summary>
    public void ShowDrop(Drop drop) => ShowDrop(drop, _dropManager.Require().Area.Size / 2);

    /// <param name="source">What paid it out.</param>
    public void ShowDrop(Drop drop, SceneObject source)
    {
        var drops = _dropManager.Require();
        drops.AddDrop(drop, DropFinishPositionFinder.MiddleOf(source, drops.Area));
    }
}

/// <summary>Knows where the screen counts things of each kind.</summary>
public sealed class DropFinishPositionFinder
{
    private readonly List<(DropType Type, SceneObject Container)> _containers = [];

    /// <summary>From the area's lower left corner.</summary>
    public static Vector2 MiddleOf(SceneObject target, RectTransform area)
    {
        var middle = area.ToLocal(((RectTransform)target.Transform).Center);
        return new Vector2(middle.X, middle.Y) + area.Pivot * area.Size;
    }

    /// <summary>Takes the place of an earlier one for as long as it lives.</summary>
    public void RegisterContainerForDrop(DropType dropType, SceneObject container) => _containers.Add((dropType, container));

    /// <summary>The upper left corner when nothing counts this kind.</summary>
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
