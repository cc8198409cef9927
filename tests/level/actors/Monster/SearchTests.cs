/*
 * Sends the monster to hiding places with the player inside and measures how long its nails are
 * heard before the door opens. Ways picks two starting points for a place, Visit plays one
 * approach and returns null or a description of the fault, and Bring sets the monster down anew.
 * The visits share one game run, so each begins by moving the monster away and cancelling a hit.
 */
namespace Noxel.Tests.Level.Actors.Monster;

/// <summary>The monster comes to each hiding place of the shipped house, from near and from far, while the player is inside.</summary>
public sealed class SearchTests : IDisposable
{
    private readonly GameRun _run = new();

    private static NoxelWorld House => AppContext.Resolve<NoxelWorld>();

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_monsters_nails_are_heard_at_the_door_just_before_it_opens()
    {
        new HousePlayer(_run).BeginNight(LevelDifficulty.NORMAL);
        // The query is lazy: the visits run one after another while Assert.Empty reads it, and
        // OfType drops the nulls of the good ones.
        var faults = House.GetControllers<SafePlaceController>().SelectMany(place => Ways(place).Select(from => Visit(place, from))).OfType<string>();
        Assert.Empty(faults);
    }

    private static IEnumerable<Vector3> Ways(SafePlaceController place)
    {
        var door = place.ExitPosition!.Coords;
        var ways = House.Waypoints.Select(waypoint => waypoint.Transform.Position)
            .Where(start => !NoxelWorld.IsDifferentFloor(start, door) && Vector3.Distance(start, door) > 3).OrderBy(start => Vector3.Distance(start, door)).ToList();
        // The nearest and the farthest start. With a single waypoint left they are the same, and
        // with none the index throws.
        return [ways[0], ways[^1]];
    }

    private string? Visit(SafePlaceController place, Vector3 from)
    {
        var (player, monster, door) = (House.Player!, House.Monster, place.ExitPosition!.Coords);
        var nails = monster.Object.RequireComponent<MonsterVoice>().Claws.RequireComponent<SoundSource>();
        Bring(new Vector3(0, 40, 0));
        AppContext.Resolve<PlayerService>().CancelHit();
        player.SetPosition(place.ExitPosition);
        _run.Frames(2);
        place.Enter(player);
        Bring(from);
        _run.Frames(2);
        House.Dispatch(new NoizeEvent(NoizeEvent.SOUNDED, 10, door));
        // The wait also ends when the player is out, so the second check tells nails from a door
        // that opened without them.
        if (!_run.Until(() => nails.Playing || !player.HiddenInSafePlace) || !player.HiddenInSafePlace) return $"{place.Name} from {from}: no nails";
        var (began, away) = (Clock.Time, Vector3.Distance(monster.Transform.Position, door));
        if (!_run.Until(() => !player.HiddenInSafePlace)) return $"{place.Name} from {from}: it doesn't open";
        // The distance was taken when the nails began, not when the door opened.
        return Clock.Time - began is > 2 and < 3.5f && away < 1 ? null : $"{place.Name} from {from}: nails {Clock.Time - began:0.0} s before, {away:0.0} m away";
    }

    private static void Bring(Vector3 place)
    {
        House.Monster.Spawn(new Position(place.X, place.Y, place.Z));
        AppContext.Resolve<MonsterService>().InitMonster();
    }
}
