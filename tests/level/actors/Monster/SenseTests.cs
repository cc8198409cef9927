/*
 * Checks the monster's eyes and ears by placing the player, an obstacle or a sound and then asking
 * the monster directly. No test here wakes it, so the answers come from its sense methods and not
 * from the way it behaves. The door has to be opened first where sight through it matters. A noise
 * once heard is put aside with StopInvestigateNoize before the next one is asked for.
 */
namespace Noxel.Tests.Level.Actors.Monster;

/// <summary>The monster sees 9 m ahead in a cone of 100 degrees, hears steps 5 m away and loud things 14 m away.</summary>
public sealed class SenseTests() : HuntFixture("""
    <use template="World/Door/pfDoor" name="pfDoor"><Transform position="0 0 0" rotation="0 90 0"/><DoorModel objectId="pfDoor"/></use>
    <use template="World/Stairs/pfAtticLadder" name="pfLadder"><Transform position="-1 0 -2.7"/></use>
    """)
{
    [Theory]
    [InlineData(1, 2, true)]
    [InlineData(1, 4, true)]
    [InlineData(1, 8, false)]
    [InlineData(3, -1, true)]
    [InlineData(4, -1.5f, false)]
    [InlineData(1, -5.5f, false)]
    public void The_monster_sees_ahead_and_not_too_far(float x, float z, bool seen)
    {
        Monster.RestrictViewAngle();
        // Behind the shut door the player would stay hidden, as the next test shows, and the cases
        // that expect him to be seen would fail.
        Thing<DoorController>("pfDoor").Open(new(1, 0, -1));
        Seconds(1.1f);
        Put(x, z);
        Assert.Equal(seen, Monster.IsPlayerSpotted());
    }

    [Fact]
    public void Walls_doors_and_tables_hide_the_player()
    {
        Monster.RestrictViewAngle();
        Put(0, 2);
        Assert.False(Monster.IsPlayerSpotted());
        Thing<DoorController>("pfDoor").Open(new(0, 0, -1));
        Seconds(1.1f);
        Assert.True(Monster.IsPlayerSpotted());

        Put(2, 2);
        // The wall reaches from the floor to 1.1 m: the monster sees a standing player over it,
        // but not a sitting one.
        Wall(new(2, 0.55f, 1.4f), new(2, 1.1f, 0.2f));
        Assert.True(Monster.IsPlayerSpotted());
        Player.Mode = PlayerMode.SIT;
        Assert.False(Monster.IsPlayerSpotted());

        Put(-2, 2);
        Assert.True(Monster.IsPlayerSpotted());
        // A thin slab 1.2 m above the floor, right over the player, who is still sitting from the
        // step before. It acts as a table top.
        Wall(new(-2, 1.2f, 2), new(1, 0.1f, 1));
        Assert.False(Monster.IsPlayerSpotted());
    }

    [Fact]
    public void The_monster_sees_between_the_rungs_of_a_ladder()
    {
        Monster.RestrictViewAngle();
        Put(-2, -1);
        var hits = new RayHit[1];
        var eye = Monster.MonsterHead.Transform.Position;
        // First proves that a plain ray to the player's camera meets the ladder, so that the
        // sighting below can't be owed to a free line.
        Assert.True(Physics.Ray(eye, Player.MainCameraContainer.Transform.Position - eye, 9, hits) > 0 && hits[0].Object.Name.StartsWith("pfLadder", StringComparison.Ordinal));
        Assert.True(Monster.IsPlayerSpotted());
    }

    [Theory]
    [InlineData(4, PlayerMode.STAND, true)]
    [InlineData(6, PlayerMode.STAND, false)]
    [InlineData(4, PlayerMode.SIT, false)]
    [InlineData(1.5f, PlayerMode.SIT, true)]
    public void Steps_are_heard_as_far_as_they_are_loud(float away, PlayerMode mode, bool heard)
    {
        Put(1, Lair.Z + away);
        Player.Mode = mode;
        Assert.False(Monster.IsFootstepsHeard());
        Step();
        Assert.Equal(heard, Monster.IsFootstepsHeard());
        // A step is remembered for a while only; after 2.1 s it must be forgotten.
        Seconds(2.1f);
        Assert.False(Monster.IsFootstepsHeard());
    }

    [Fact]
    public void A_dropped_tool_is_heard_once()
    {
        Put(2, 3);
        Taken("hammer");
        Frames(5);
        // These two calls put aside what was heard while the hammer was taken, so that the wait
        // below is for the drop.
        Monster.IsNoizeHeard();
        Monster.StopInvestigateNoize();
        Tools.Drop();
        Assert.True(Host.RunUntil(Monster.IsNoizeHeard, 3));
        Monster.StopInvestigateNoize();
        Seconds(1);
        Assert.False(Monster.IsNoizeHeard());
    }

    [Theory]
    [InlineData(10, 3, false)]
    [InlineData(3, 10, true)]
    public void Of_things_that_sound_together_only_the_first_counts(float first, float second, bool heard)
    {
        Monster.IsNoizeHeard();
        Monster.StopInvestigateNoize();
        // Both sound with no frame between them. With 10 and 3 the first is too far off and the
        // second, though near, is passed over; with 3 and 10 the first is heard.
        foreach (var away in new[] { first, second }) Sound(Lair + new Vector3(0.5f, 0, away));
        Assert.Equal(heard, Monster.IsNoizeHeard());
        Monster.StopInvestigateNoize();
        Assert.False(Monster.IsNoizeHeard());

        static void Sound(Vector3 place) => House.Dispatch(new NoizeEvent(NoizeEvent.SOUNDED, 0.5f, place));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Doors_are_heard_where_the_level_says_so(bool hard)
    {
        // Added before the new service is made, so the option holds from the service's first
        // moment. The door opens only after Init.
        if (hard) Session.Options.Add(LevelOption.MONSTER_CAN_HEAR_DOORS);
        var ears = AppContext.Inject(new SceneObject("ears").Add<NoizeWorldService>());
        ears.Init();
        Thing<DoorController>("pfDoor").Open(new(0, 0, 1));
        Assert.Equal(hard, ears.CheckNoize(Monster, Monster.HearingObjectsDistance) != null);
    }
}
