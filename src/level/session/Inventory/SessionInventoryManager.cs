namespace Noxel.Session.Service;

/// <summary>One of the player's pockets.</summary>
public sealed class SessionInventorySlot(int id)
{
    /// <summary>The first id of the slots that come with boosts, and go with them.</summary>
    public const int FIRST_VIRTUAL = 3;

    public int Id { get; } = id;
    public IToolController? Tool { get; set; }

    /// <summary>True if the slot's tool is in the player's hand.</summary>
    public bool Selected { get; set; }

    public bool IsEmpty => Tool == null;
    public bool IsVirtual => Id >= FIRST_VIRTUAL;
}

/// <summary>What the player carries, in three pockets and those that boosts add.</summary>
public sealed class SessionInventoryManager : GameEventDispatcher, IWorldServiceInitiable
{
    private readonly List<SessionInventorySlot> _slots = [];

    public IReadOnlyList<SessionInventorySlot> Slots => _slots;

    public SessionInventorySlot? Selected
    {
        get => _slots.Find(slot => slot.Selected);
        set => _slots.ForEach(slot => slot.Selected = slot.Id == value?.Id);
    }

    public IToolController? SelectedTool => Selected?.Tool;

    public bool Full => _slots.TrueForAll(slot => slot.IsVirtual || !slot.IsEmpty);

    public void Init()
    {
        _slots.Clear();
        for (var id = 0; id < SessionInventorySlot.FIRST_VIRTUAL; id++) _slots.Add(new SessionInventorySlot(id));
    }

    public void Add(IToolController tool)
    {
        if (_slots.Find(slot => slot.IsEmpty) is not { IsVirtual: false } free) return;
        free.Tool = tool;
        Selected = free;
    }

    /// <summary>Puts the tool into the selected pocket, and gives back what was there.</summary>
    public IToolController? Swap(IToolController tool)
    {
        if (Selected is not { } slot) return null;
        if (slot.IsVirtual) Selected = slot = _slots[0];
        (var before, slot.Tool) = (slot.Tool, tool);
        return before;
    }

    public IToolController? Select(IToolController tool)
    {
        if (Find(tool) is not { } slot) return null;
        Selected = slot;
        return slot.Tool;
    }

    public SessionInventorySlot? SelectById(int id)
    {
        if (_slots.Find(slot => slot.Id == id) is not { } slot) return null;
        Selected = slot;
        return slot;
    }

    public IToolController? Remove(IToolController tool)
    {
        if (Find(tool) is not { } slot) return null;
        (var removed, slot.Tool) = (slot.Tool, null);
        return removed;
    }

    /// <summary>Takes up another tool after the one in the hand has gone. Only the player himself takes up tools of boosts.</summary>
    public IToolController? SelectFirst()
    {
        Selected = _slots.Find(slot => !slot.IsEmpty) is { IsVirtual: false } first ? first : null;
        return SelectedTool;
    }

    public IToolController? GiveFirstTool() => _slots.Find(slot => !slot.IsEmpty) is { IsVirtual: false } first ? first.Tool : null;

    public void Restore(int slotId, IToolController tool, bool selected)
    {
        if (_slots.Find(slot => slot.Id == slotId) is { } slot) (slot.Tool, slot.Selected) = (tool, selected);
    }

    public SessionInventorySlot AddToolVirtualSlot(IToolController tool)
    {
        if (_slots.Find(slot => slot is { IsVirtual: true, IsEmpty: true }) is not { } free) _slots.Add(free = new SessionInventorySlot(_slots.Count));
        free.Tool = tool;
        return free;
    }

    /// <summary>Compares the objects, since several controllers may belong to the same tool.</summary>
    private SessionInventorySlot? Find(IToolController tool) => _slots.Find(slot => slot.Tool is { } carried && carried.Target == tool.Target);
}
