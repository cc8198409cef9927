/*
 * Plays hunts in the hall of HuntFixture from the first sight to the kill, the escape or the stun,
 * and checks the order of the monster's states and the locks on both sides. A test puts the player
 * somewhere, calls Wake, and waits with Until for states that the fixture collects in States.
 * Putting the player at (1, 4) gets him seen, while (-5, 18) takes him out of sight. The markup
 * adds waypoints for traps, a ledge beyond the end of the floor, and a hiding place. Morning
 * starts another day within the same test.
 */
namespace Noxel.Tests.Level.Actors.Monster;

/// <summary>What a hunt leads to, and that the player and the monster can move again afterwards.</summary>
public sealed class HuntTests() : HuntFixture("""
    <use template="World/Waypoint/pfWaypoint" name="Waypoint1"><Transform position="-4 0 -4"/><WaypointModel probabilityInstallTrap="100"/></use>
    <use template="World/Waypoint/pfWaypoint" name="Waypoint2"><Transform position="4 0 9"/><WaypointModel probabilityInstallTrap="100"/></use>
    <object name="pfLedge" layer="12" tag="Ground"><BoxCollider center="7.3 -0.1 0" size="2 0.2 4"/></object>
    <object name="pfHide">
      <SafePlaceModel objectType="CUPBOARD" hideHeight="0.8" playerPositionEnter="pfHide/Enter" playerPositionExit="pfHide/Exit" monsterInteractPosition="pfHide/Monster"/>
      <object name="Enter"><Transform position="5.9 0 4"/></object>
      <object name="Exit"><Transform position="4.5 0 4"/></object>
      <object name="Monster"><Transform position="4 0 3.5"/></object>
    </object>
    """)
{
    /// <summary>
    /// What Held gives when nobody is bound: the player's movement, rotation and animation, then
    /// the monster's movement.
    /// </summary>
    private static readonly (bool, bool, bool, bool) _free = (false, false, false, false);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_player_in_sight_is_chased_and_killed_once_and_is_free_in_the_morning(bool paused)
    {
        // The events are collected from the start, so that the check below can prove that each
        // step of the death came just once.
        var heard = Heard(House);
        Put(1, 4);
        Wake();
        Until(MonsterState.CHASING_PLAYER);
        if (paused) Pause();
        Until(MonsterState.ATTACKING);
        // During the attack the player can neither walk nor turn and is being animated, while the
        // monster stays free to move.
        Assert.Equal((true, true, true, false), Held);
        if (paused) Pause();
        Until(() => Player.Hitted);
        // Another cause of death comes too late now.
        Get<PlayerService>().CriticalHit(lockPlayer: true);
        if (paused) Pause();
        Until(() => Player.Dead);
        Seconds(3);
        Assert.Equal(_free, Held);
        Assert.Equal([HitEvent.BEFORE_HIT, HitEvent.CRITICAL_HIT, PlayerEvent.DIED],
            heard.Where(name => name is HitEvent.BEFORE_HIT or HitEvent.CRITICAL_HIT or PlayerEvent.DIED));
        Assert.Equal(MonsterState.VICTORY, States[^1]);

        // The second day must run like the first; a lock or a flag left over from the first death
        // would stop it.
        Morning();
        Until(MonsterState.CHASING_PLAYER);
        Until(() => Player.Dead);
        Assert.Equal(_free, Held);
    }

    [Fact]
    public void A_player_who_dies_with_his_back_to_a_wall_does_not_see_through_it()
    {
        // The wall's near face is at z = 4.4, right behind the player at 4. The camera may fall
        // back to 4.35 at most, or it would look through the wall.
        Wall(new(1, 1, 4.5f), new(4, 2, 0.2f));
        Put(1, 4);
        Wake();
        Until(() => Player.Hitted);
        var deepest = 0f;
        Until(() =>
        {
            deepest = MathF.Max(deepest, Player.MainCamera.Transform.Position.Z);
            return Player.Dead;
        });
        Assert.InRange(deepest, 3.5f, 4.35f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_player_who_stands_too_near_is_struck_from_where_he_sees_the_monsters_face(bool backToTheWall)
    {
        // The wall leaves the monster no room to step back, so here the player has to be moved to
        // get the distance.
        if (backToTheWall) Wall(Lair + new Vector3(0, 1, -0.5f), new(4, 2, 0.2f));
        Put(Lair.X, Lair.Z + 0.5f);
        Wake();
        Until(() => Monster.PlayerAttacked);
        // They start 0.5 m apart, from where the player would not see the face, and must be about
        // 1.1 m apart for the blow.
        Assert.Equal(1.1f, Vector3.Distance(Monster.Transform.Position, Player.Transform.Position), 0.1f);
        if (backToTheWall) Assert.Equal(Lair.Z, Monster.Transform.Position.Z, 0.25f);
    }

    [Fact]
    public void A_blind_monster_walks_past_the_player()
    {
        // The settings are replaced before Wake, with all but the eyesight kept.
        Session.Monster = Session.Monster with { VisionEnabled = false };
        Put(1, 4);
        Wake();
        Seconds(20);
        // Distinct keeps the order of first appearance, so this also says that the monster was
        // idle before it walked. The player stands where a seeing monster would chase him.
        Assert.Equal([MonsterState.IDLE, MonsterState.PATROLLING], States.Distinct());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void On_a_level_without_a_monster_it_is_seen_in_the_tutorial_at_most(bool tutorial)
    {
        Session.Monster = Session.Monster with { Enabled = false };
        Session.NeedTutorial = tutorial;
        Wake();
        Assert.Equal(tutorial, Get<MonsterService>().MonsterEnabled);
        // The end of the tutorial must take the monster away, and must not bring it in where there
        // was no tutorial.
        Get<TutorialService>().Dispatch(new TutorialEvent(TutorialEvent.FINISHED));
        Assert.False(Get<MonsterService>().MonsterEnabled);
    }

    [Fact]
    public void A_player_who_gets_out_of_sight_is_looked_for_and_then_left_alone()
    {
        Put(1, 4);
        Wake();
        Until(MonsterState.CHASING_PLAYER);
        Seconds(0.5f);
        Put(-5, 18);
        Until(MonsterState.PURSUE);
        Until(MonsterState.NONE);
        // The monster has gone to where it last saw the player, and not to where he is now.
        Assert.InRange(Vector3.Distance(Monster.Transform.Position, new(1, 0, 4)), 0, 1.5f);
        Until(MonsterState.PATROLLING);
        Assert.False(Player.Dead);
    }

    [Fact]
    public void A_player_whom_the_standing_monster_saw_for_a_moment_is_looked_for_too()
    {
        Put(-5, 18);
        Wake();
        Until(MonsterState.PATROLLING);
        Until(MonsterState.IDLE);
        // The monster has been standing for a while, so the sighting doesn't fall into its walk.
        Seconds(4);
        var stood = Monster.Transform.Position;
        var seen = stood + Monster.Transform.Forward * 3;
        Put(seen.X, seen.Z);
        Until(MonsterState.CHASING_PLAYER);
        Put(-5, 18);
        Until(MonsterState.PURSUE);
        Until(MonsterState.NONE);
        // The player was seen 3 m ahead. The monster must have gone at least half of that way, and
        // not past it.
        Assert.InRange(Vector3.Distance(Monster.Transform.Position, stood), 1.5f, 3);
    }

    [Fact]
    public void A_player_in_sight_is_not_safe_on_a_ledge_just_beyond_the_end_of_the_monsters_way()
    {
        // The ledge starts at x = 6.3, so the player stands on it with no path leading to him. The
        // next line makes sure of that, or the test would be an ordinary hunt.
        Put(6.7f, 0);
        Assert.False(Monster.HasPath(Player.Transform.Position));
        Wake();
        Until(() => Player.Dead);
        Assert.Equal(_free, Held);
    }

    [Fact]
    public void The_monster_sniffs_where_it_has_lost_the_trail_and_not_when_it_strikes()
    {
        var throat = Monster.Object.RequireComponent<MonsterVoice>().Throat.RequireComponent<SoundSource>();
        Put(1, 4);
        Wake();
        Until(MonsterState.CHASING_PLAYER);
        Seconds(2.5f);
        Put(-5, 18);
        Until(MonsterState.NONE);
        Seconds(0.2f);
        // NONE lasts only a moment: 0.2 s later the monster is idle already, and the sniffing can
        // be heard.
        Assert.Equal((MonsterState.IDLE, true), (States[^1], throat.Playing));

        Morning();
        Until(MonsterState.ATTACKING);
        Seconds(0.2f);
        // The same sound source must be silent when the monster strikes.
        Assert.False(throat.Playing);
    }

    [Fact]
    public void The_monster_sets_its_traps_on_its_rounds_but_not_at_once()
    {
        Put(-5, 18);
        // The waypoints have a probability of 100, so once they are enabled, chance doesn't decide
        // whether a trap is set.
        House.Waypoints.ForEach(waypoint => waypoint.InstallTrapEnabled = true);
        Wake();
        var began = Clock.Time;
        Until(MonsterState.CHARGING_TRAP, 60);
        Assert.InRange(Clock.Time - began, 20, 60);
        Until(MonsterState.TRAP_CHARGED);
        // There is just one trap, and it lies at the monster's feet.
        Assert.InRange(Vector3.Distance(Assert.Single(House.GetControllers<TrapController>()).Transform.Position, Monster.Transform.Position), 0, 0.1f);

        Until(MonsterState.CHARGING_TRAP, 200);
        var seen = Monster.Transform.Position + Monster.Transform.Forward * 3;
        Put(seen.X, seen.Z);
        // Cleared while the second trap is being set, so that the list shows only what follows the
        // sighting.
        States.Clear();
        Until(MonsterState.CHASING_PLAYER);
        // The monster finishes the trap before it gives chase, even with the player 3 m in front
        // of it. That was its last one.
        Assert.Equal([MonsterState.TRAP_CHARGED, MonsterState.CHASING_PLAYER], States);
        Assert.False(Monster.HasTrapsCount());
    }

    [Fact]
    public void A_new_day_ends_the_monsters_work_on_a_trap()
    {
        Put(-5, 18);
        House.Waypoints.ForEach(waypoint => waypoint.InstallTrapEnabled = true);
        Wake();
        // The trap exists in the house while the monster is still at work on it.
        Until(() => House.GetControllers<TrapController>().Count == 1, 60);
        States.Clear();
        // A second Wake stands for the new day. TRAP_CHARGED must not turn up afterwards, as it
        // would if the old work went on.
        Wake();
        Seconds(3);
        Assert.Equal([MonsterState.IDLE, MonsterState.PATROLLING], States.Distinct());
    }

    [Fact]
    public void A_player_who_is_seen_hiding_is_dragged_out()
    {
        Put(4.5f, 4);
        Wake();
        Until(MonsterState.CHASING_PLAYER);
        // Even if the monster is near already, the player has some seconds to see it coming.
        Monster.Transform.Position = new(2.2f, 0, 4);
        Get<SafePlaceWorldService>().Enter(Thing<SafePlaceController>("pfHide"));
        // The monster was put about two metres away, and yet the player is still hidden after 2.5
        // s.
        Seconds(2.5f);
        Assert.True(Player.HiddenInSafePlace);
        var eyes = Player.MainCameraContainer.Transform;
        var inside = eyes.Position;
        Until(MonsterState.SEARCH_SAFE_PLACE);
        Until(() => !Player.HiddenInSafePlace);
        // The player's view is dragged out of the hiding place and doesn't jump.
        Assert.InRange(Vector3.Distance(inside, eyes.Position), 0, 1);
        // The monster may have come from the side, and have its back to the player.
        Monster.Transform.Rotation = Angles.Look(Monster.Transform.Position - Player.Transform.Position);
        Assert.InRange(Vector3.Distance(Monster.Transform.Position, Player.Transform.Position), 0, 2);
        Until(() => Player.Dead);
        // From the search to the kill the monster must not fall back to its rounds, which would
        // mean that it had lost the player it dragged out.
        Assert.DoesNotContain(MonsterState.PATROLLING, States.SkipWhile(state => state != MonsterState.SEARCH_SAFE_PLACE));
        Assert.Equal(_free, Held);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_player_who_slips_out_while_the_monster_scratches_gets_away_if_he_runs_at_once(bool runs)
    {
        var hide = Thing<SafePlaceController>("pfHide");
        Put(4.5f, 4);
        Wake();
        Until(MonsterState.CHASING_PLAYER);
        hide.Enter(Player);
        var nails = Monster.Object.RequireComponent<MonsterVoice>().Claws.RequireComponent<SoundSource>();
        // The sound of the claws marks the start of the scratching, from which the times below are
        // counted.
        Until(() => nails.Playing);
        Seconds(1);
        hide.Exit();
        Seconds(1);
        // The run is a jump of 2.5 m away from the exit, one second after slipping out.
        if (runs) Put(4.5f, 6.5f);
        Seconds(0.6f);
        // Only 0.6 s decide: by then the monster is either still after him or already striking.
        Assert.Equal(runs ? MonsterState.CHASING_PLAYER : MonsterState.ATTACKING, States[^1]);
    }

    [Fact]
    public void A_player_who_dies_in_a_hiding_place_wakes_up_outside()
    {
        Put(4.5f, 4);
        // Taken before hiding, so that the morning's view can be compared with it.
        var seenFrom = Player.MainCamera.Near;
        Get<SafePlaceWorldService>().Enter(Thing<SafePlaceController>("pfHide"));
        Assert.True(Player.MainCamera.Near > 0.3f, "The doors of the hiding place cover the view");
        Get<PlayerService>().CriticalHit(lockPlayer: true);
        Until(() => Player.Dead);
        Morning();
        Assert.Equal(_free, Held);
        Assert.False(Get<SafePlaceWorldService>().IsPlayerInSafePlace());
        // The view, the height of the eyes and the place must all be those of a player who never
        // hid. The height is compared to two decimals.
        Assert.Equal(seenFrom, Player.MainCamera.Near);
        Assert.Equal(Player.DefaultHeight, Player.MainCameraContainer.Transform.LocalPosition.Y, 2);
        Assert.InRange(Vector3.Distance(Player.Transform.Position, new(1, 0, 4)), 0, 0.1f);
    }

    [Fact]
    public void A_player_who_is_struck_from_behind_turns_round_to_the_monster()
    {
        Put(0, -1);
        // The player looks along z, away from the monster at z = -4, so he starts with about 180
        // degrees to turn.
        Player.SetRotation(0, 0, 0);
        Get<PlayerService>().PrepareHit(Monster.MonsterHead).Done();
        Frames(2);
        // After two frames the turn has begun but isn't done, so the view doesn't snap round.
        Assert.InRange(Off(), 120, 178);
        Seconds(0.4f);
        Assert.InRange(Off(), 0, 3);

        float Off()
        {
            var eyes = Player.MainCameraContainer.Transform;
            // The angle between the line of sight and the way to the monster's head. Rounding can
            // push the product just past 1, for which Acos gives no number, hence the clamp.
            return float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(Vector3.Normalize(Monster.MonsterHead.Transform.Position - eyes.Position), eyes.Forward), -1, 1)));
        }
    }

    [Fact]
    public void The_player_cannot_walk_through_a_stunned_monster()
    {
        Put(0, -2);
        Wake();
        // The stun of 10 s outlasts the first walk, so the monster is stunned all through it.
        Monster.HitByTrap(10).Done();
        Seconds(0.5f);
        // The player comes from z = -2 and must be stopped 0.3 to 1 m before the monster.
        Assert.InRange(Furthest(), Lair.Z + 0.3f, Lair.Z + 1);
        Monster.ReleaseMonsterFromStun();
        Get<MonsterService>().MonsterEnabled = false;
        Seconds(0.5f);
        // With the monster switched off, the same walk gets at least as far as its place.
        Assert.InRange(Furthest(), Lair.Z - 2, Lair.Z);

        float Furthest()
        {
            Put(0, -2);
            Player.SetRotation(0, 180, 0);
            for (var step = 0; step < 60; step++)
            {
                // The input's y is forward, and the player has been turned round to face the lair.
                Player.Move(new Vector3(0, 1, 0));
                Frames(1);
            }
            return Player.Transform.Position.Z;
        }
    }

    [Fact]
    public void An_attack_that_breaks_off_lets_the_player_go()
    {
        Put(1, -2);
        Wake();
        Until(MonsterState.ATTACKING);
        Get<MonsterService>().MonsterEnabled = false;
        Seconds(3);
        // The blow never falls, and the locks that the attack had put on are gone.
        Assert.Equal((false, _free), (Player.Dead, Held));
        // Switched on again, the monster hunts on without another Wake.
        Get<MonsterService>().MonsterEnabled = true;
        Until(() => Player.Dead);
        Assert.Equal(_free, Held);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_player_in_a_trap_taps_himself_free(bool paused)
    {
        Put(1, 4);
        var trap = Spawn<TrapController>("monsterTrap", new(1, 0, 4));
        Seconds(0.1f);
        // A trap holds only the feet: the player can still turn, and no animation plays.
        Assert.Equal((true, false, false, false), Held);
        if (paused) Pause();
        for (var tap = 0; tap < 11; tap++)
        {
            // The player must still be caught before each of the eleven taps, so it is the last
            // one that frees him.
            Assert.NotNull(trap.Victim);
            Get<TrapService>().UnlockTrap();
        }
        Assert.Equal(_free, Held);
        Seconds(1);
        // He still stands on the trap a second later, and it must not catch him again.
        Assert.Equal(_free, Held);
    }

    [Fact]
    public void The_monster_strikes_a_player_in_its_trap()
    {
        Put(1, 4);
        var trap = Spawn<TrapController>("monsterTrap", new(1, 0, 4));
        Wake();
        Until(MonsterState.ATTACKING);
        // The attack takes the player out of the trap, so that no lock of the trap outlives his
        // death.
        Assert.Null(trap.Victim);
        Until(() => Player.Dead);
        Assert.Equal(_free, Held);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_players_trap_stuns_the_monster_for_its_full_time(bool paused)
    {
        Put(1, 18);
        Spawn<PlayerTrapController>("playerTrap", Lair);
        Wake();
        Until(MonsterState.STUNNED);
        var began = Clock.Time;
        if (paused) Pause();
        Until(() => !Monster.Stunned);
        // The stun takes about 12 s of game time. The pause stops that clock, so the range is the
        // same with and without it.
        Assert.InRange(Clock.Time - began, 11.5f, 12.5f);
        Put(1, 4);
        Until(MonsterState.CHASING_PLAYER, 30);
    }

    [Fact]
    public void The_players_trap_lets_the_monster_step_in_before_it_snaps()
    {
        Put(1, 4);
        Wake();
        Until(MonsterState.CHASING_PLAYER, 30);
        var from = Monster.Transform.Position;
        // The trap lies 1.5 m ahead, on the straight line to the player.
        var trap = Spawn<PlayerTrapController>("playerTrap", from + Vector3.Normalize(Player.Transform.Position - from) * 1.5f);
        Until(MonsterState.STUNNED);
        // The monster is stunned near the middle of the trap. If it snapped at the first touch,
        // the monster would stop short of it.
        Assert.InRange(Vector3.Distance(Monster.Transform.Position, trap.Transform.Position), 0, 0.3f);
        Assert.InRange(Vector3.Distance(Monster.Transform.Position, from), 1.1f, 1.9f);
    }

    /// <summary>
    /// Both are put back to their places before the monster's mind starts, so that it begins with a
    /// living player in sight. States is cleared last, so that later waits don't take a state of
    /// the day before for a new one.
    /// </summary>
    private void Morning()
    {
        Get<PlayerService>().Revive();
        Player.Spawn(new Position(1, 0, 4));
        Monster.Spawn(new Position(Lair.X, Lair.Y, Lair.Z));
        Get<MonsterService>().InitMonster();
        States.Clear();
    }
}
