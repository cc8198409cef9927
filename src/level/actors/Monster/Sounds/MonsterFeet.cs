namespace Noxel.Monster;

/// <summary>Its steps tell what it walks on, and whether it walks above one or below.</summary>
[Needs(typeof(SoundExtensionComponent))]
public sealed class MonsterFeet : SceneComponent
{
    private const float OtherFloorVolume = 0.6f;

    private readonly Footsteps _steps = new("Audio/Sound/MonsterStep", new Dictionary<FloorKind, (string, int)>
    {
        [FloorKind.PARQUET] = ("", 4),
        [FloorKind.CARPET] = ("", 4),
        [FloorKind.PLANKS] = ("", 4),
        [FloorKind.TILES] = ("Stone", 4),
        [FloorKind.STONE] = ("Stone", 4),
    });

    private readonly Footsteps _above = OnOtherFloor("Above"), _below = OnOtherFloor("Below");
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private HouseRooms _rooms = null!;

    /// <summary>Called by the walking animation.</summary>
    public void OnStep()
    {
        var source = Object.Get<SoundSource>()!;
        var floor = _rooms.FloorAt(Transform.Position);
        var height = Transform.Position.Y - (_world.Get()?.Player?.Transform.Position.Y ?? Transform.Position.Y);
        var otherFloor = _world.Get()?.Player is { } player && NoxelWorld.IsDifferentFloor(Transform.Position, player.Transform.Position);
        source.Pitch = floor == FloorKind.PLANKS ? 0.92f : 1;
        source.Volume = otherFloor ? OtherFloorVolume : floor == FloorKind.CARPET ? 0.8f : 1;
        var steps = !otherFloor ? _steps : height > 0 ? _above : _below;
        Object.Get<SoundExtensionComponent>()!.PlaySound(steps.Next(floor));
    }

    protected override void OnStarted() => AppContext.Inject(this);

    private static Footsteps OnOtherFloor(string side) =>
        new("Audio/Sound/MonsterStep", Enum.GetValues<FloorKind>().ToDictionary(floor => floor, _ => (side, 5)));
}
