namespace Noxel.Night;

/// <summary>Records which kinds of things in the house can be used, and which the player used.</summary>
internal sealed class Uses
{
    /// <summary>Actions that don't count as use: taking a tool isn't using it, and some buttons don't concern the thing that the player looks at.</summary>
    private static readonly MenuItemType[] _aside =
    [
        MenuItemType.TAKE_TOOL, MenuItemType.TAKE_WEAPON, MenuItemType.DROP_TOOL, MenuItemType.EXIT_CUPBOARD, MenuItemType.FLASHLIGHT_ON, MenuItemType.FLASHLIGHT_OFF,
        MenuItemType.SHOOT,
    ];

    private readonly SelectService _select = AppContext.Resolve<SelectService>();
    private readonly ToolService _tools = AppContext.Resolve<ToolService>();
    private readonly GameRecord _record;
    private readonly Action<string> _happened;

    /// <summary>What the player looked at in the last frame. Once taken, a thing is no longer there to look at.</summary>
    private SceneObject? _thing;

    public Uses(NoxelWorld house, GameRecord record, Action<string> happened)
    {
        (_record, _happened) = (record, happened);
        _record.Useful.UnionWith(house.GetObjectComponents<ISelectable>().Select(thing => Kind(thing.Target)));
        foreach (var item in Scenes.FindFirst<RightPanel>()!.Object.AllInChildren<MenuItemViewModel>(inactive: true))
            item.Object.InChildren<Button>(inactive: true)!.OnClick.Add(() => OnPressed(item.MenuItemType));
        _tools.AddListener<ToolEvent>(ToolEvent.USED, evt => Use(evt.Tool!.Target));
    }

    public void Watch() => _thing = _select.Selected.OrNull()?.Target;

    private void OnPressed(MenuItemType button)
    {
        _happened($"{button.ToString().ToLowerInvariant()} {(_thing is null ? "" : Kind(_thing))}");
        if (button == MenuItemType.SHOOT && _tools.Tool is { } weapon) Use(weapon.Target);
        if (!_aside.Contains(button) && _thing is not null) Use(_thing);
    }

    private void Use(SceneObject thing) => _record.Used.Add(Kind(thing));

    /// <summary>The thing's name without the numbers that tell it from others of its kind.</summary>
    private static string Kind(SceneObject thing) => thing.Get<ToolModel>()?.ToolId is { Length: > 0 } tool
        ? tool
        : NoxelWorld.GetGameObjectNameWithOutSalt(thing.Name).Replace("(Clone)", "").TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9', '_');
}
