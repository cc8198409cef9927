namespace Noxel.Location.Model;

/// <summary>A trap that the monster sets.</summary>
public sealed class TrapModel : StateModel
{
    /// <summary>The victim gets free with more than so many taps.</summary>
    public float UnlockAmountClick { get; private set; } = 10;

    /// <summary>Seconds after which one tap is lost again.</summary>
    public float ClickReductionTime { get; private set; } = 0.3f;

    /// <summary>Whether the trap catches the player or the monster.</summary>
    public WorldObjectType Target { get; private set; }
    public ToolType DeactivateToolType { get; private set; }
    public string DeactivateToolId { get; private set; } = "";

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.MONSTER_TRAP;
}
