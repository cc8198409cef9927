/*
 * Checks how a trap catches, holds, frees or kills the player, and how he disarms one or sets his
 * own. Taps go through TrapService, which passes them to whatever IHolder has a victim, so a plain
 * Snare works as well as a real trap. Since a trap acts on whoever stands in it, the tests steer
 * it by where they put the player and in what order they spawn it.
 */
namespace Noxel.Tests.Level.Actors.Traps;

public sealed class TrapTests() : RoomFixture("""
    <object name="pfWall" layer="12"><BoxCollider center="0 1 2" size="4 2 0.2"/></object>
    """)
{
    [Fact]
    public void Ten_taps_are_not_enough_and_slow_ones_are_lost()
    {
        var trap = Spawn<TrapController>("monsterTrap");
        // The trap appears where the player stands and has caught him by the time Spawn returns.
        Assert.Same(Player, trap.Victim);
        Seconds(1);
        Tap(1);
        // Each tap adds 10 percent, and a pause of a second brings both numbers back to zero.
        Assert.Equal((1, 10), (trap.CurrentNumberClick, trap.UnlockProgress));
        Seconds(1);
        Assert.Equal((0, 0), (trap.CurrentNumberClick, trap.UnlockProgress));
        Tap(10);
        Assert.Equal((100, true), (trap.UnlockProgress, Player.IsMovementLocked));
        // The pause is too short to lose the taps. At 100 percent the player is still held: the
        // eleventh tap does not free him, the twelfth does.
        Seconds(0.4f);
        Tap(1);
        Assert.NotNull(trap.Victim);
        Tap(1);
        Assert.Equal((null, false, ObjectState.BROKEN), (trap.Victim, Player.IsMovementLocked, trap.ObjectState));

        // He steps off and on again, because only a new entry shows that a broken trap does not
        // catch.
        Player.SetPosition(new(3, 0, 0));
        Seconds(0.1f);
        Player.SetPosition(new(0, 0, 0));
        Seconds(0.1f);
        Assert.Null(trap.Victim);
    }

    [Fact]
    public void Taps_free_the_player_from_whatever_holds_him()
    {
        var snare = new SceneObject("pfSnare");
        House.AddGameObject(snare, null, false);
        House.AddController(snare.Add<DecorModel>());
        var holder = snare.Add<Snare>();
        // A holder without a victim is not the current one. It becomes so once Victim is set,
        // without being registered with the service.
        Assert.Null(Get<TrapService>().CurrentTrapController);
        holder.Victim = Player;
        Tap(2);
        Assert.NotNull(holder.Victim);
        Tap(1);
        Assert.Null(holder.Victim);
    }

    [Fact]
    public void Where_traps_kill_the_player_dies_at_once()
    {
        Session.Options.Add(LevelOption.TRAP_KILLS);
        var trap = Spawn<TrapController>("monsterTrap", new(3, 0, 0));
        var heard = Heard(trap);
        Player.SetPosition(new(3, 0, 0));
        Seconds(0.1f);
        // The deadly trap lets go as well, so the release follows the critical hit.
        Assert.Equal([TrapEvent.TRAP_CAPTURED, TrapEvent.TRAP_CRITICAL_HIT, TrapEvent.TRAP_RELEASED], heard.Where(name => name.StartsWith("Trap")));
        Assert.Equal((false, ObjectState.BROKEN), (trap.Activated, trap.ObjectState));
        Assert.False(Player.SelectionEnabled);
        Assert.True(Host.RunUntil(() => Player.Dead, 5));
        // The counts are compared, not only the locked state, as both the trap and the death lock
        // the player and each lock has to be given back.
        Assert.Equal((0, 0), (Player.MovementLockCount, Player.RotationLockCount));
    }

    [Fact]
    public void Pliers_disarm_a_trap_before_it_snaps()
    {
        var pliers = Taken("pliers");
        var trap = Spawn<TrapController>("monsterTrap", new(3, 0, 0));
        // The right type is not enough: other pliers than the ones this trap asks for are refused.
        Assert.False(trap.CanUseTool(new TestTool("pfOtherPliers", ToolType.PLIERS)));
        Tools.Use(trap);
        Assert.True(Host.RunUntil(() => trap.ObjectState == ObjectState.BROKEN, 5));
        Player.SetPosition(new(3, 0, 0));
        Seconds(0.1f);
        Assert.Null(trap.Victim);

        // The player already stands here, so the second trap snaps at once, and pliers are of no
        // use on a trap that has shut.
        var shut = Spawn<TrapController>("monsterTrap", new(3, 0, 0));
        Assert.NotNull(shut.Victim);
        Assert.False(shut.CanUseTool(pliers));
    }

    [Theory]
    [InlineData(0, 0, 0.95f, 1)]
    [InlineData(0, 80, 0, 0.25f)]
    [InlineData(1.6f, 0, 1.6f, 1.7f)]
    public void The_players_own_trap_stands_before_his_feet_and_in_no_wall(float z, float down, float from, float to)
    {
        // The wall's near side is at z = 1.9. From z = 0 the trap lands almost 1 ahead, with the
        // view 80 degrees down it lands at his feet, and from z = 1.6 it moves up by no more than
        // 0.1.
        Player.SetPosition(new(0, 0, z));
        Player.SetCameraSensitivity(1 / 0.022f);
        Player.Rotate(new Vector3(0, -down, 0));
        Taken("playerTrapTool");
        Get<PlayerTrapToolService>().ChargeTrap();
        Seconds(0.2f);
        // Setting the trap uses up the tool, so the hand is empty.
        Assert.Null(Tools.Tool);
        Assert.InRange(House.GetControllers<PlayerTrapController>().Single().Transform.Position.Z, from, to);
    }

    private sealed class Snare : SceneComponent, IHolder
    {
        private int _taps;

        public ILocked? Victim { get; set; }

        public void IncreaseCountClicks() => _taps++;

        /// <summary>
        /// True at exactly three taps and not beyond, so a fourth without a release would hold the
        /// victim for good.
        /// </summary>
        public bool CanRelease() => _taps == 3;

        public void Release() => Victim = null;
    }

    private static void Tap(int times)
    {
        for (var i = 0; i < times; i++) Get<TrapService>().UnlockTrap();
    }
}
