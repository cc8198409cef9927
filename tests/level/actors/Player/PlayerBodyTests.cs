/*
 * Drives the player's body in a small room and checks light, passages, hands, view, falls, locks,
 * steps and blows. The tests set the player's position, mode or rotation directly, let frames or
 * seconds pass, and read the scene objects or the events that Heard has collected. Walk, Forward,
 * Turned, Look and Up do the moving and measuring for several of them. Much of what is checked
 * changes gradually, so the waits between a change and its assertion are part of the test.
 */
namespace Noxel.Tests.Level.Actors.Player;

/// <summary>
/// The places do not overlap. The dark place covers x from -5.5 to -2.5 around z = 0, the low
/// passage begins at z = 3.3 across the room, and ledge and shaft lie at x = 4. Ledge and shaft
/// share the target pfBelow and differ in offMeshType, which decides whether the player survives.
/// </summary>
public sealed class PlayerBodyTests() : RoomFixture("""
    <use template="World/FlashLight/pfFlashLight" name="pfFlashLight"><Transform position="0 1.7 1"/></use>
    <object name="pfDark"><Transform position="-4 0 0"/><DarkPlaceModel triggeredObjectType="PLAYER"/><BoxCollider trigger="true" center="0 1 0" size="3 2 3"/></object>
    <object name="pfLow" layer="17"><Transform position="0 1 3.5"/><PrefabModel objectType="PLAYER_OBSTACLE"/><NavObstacle size="14 2.2 0.4" agents="Humanoid"/></object>
    <object name="pfLedge"><Transform position="4 0 4.8"/><OffMeshModel target="pfBelow" offMeshType="JUMP_OFF" sound="Audio/Sound/Fall"/><SoundSource/><BoxCollider trigger="true" center="0 1 0" size="1 2 1"/></object>
    <object name="pfShaft"><Transform position="4 0 0"/><OffMeshModel target="pfBelow" offMeshType="FALL" sound="Audio/Sound/Fall"/><SoundSource/><BoxCollider trigger="true" center="0 1 0" size="1 2 1"/></object>
    <object name="pfBelow"><Transform position="0 0 -5"/></object>
    """)
{
    /// <summary>
    /// Movement lock, rotation lock and running animation, read together because a scene is
    /// expected to take and give back all three.
    /// </summary>
    private (bool, bool, bool) Held => (Player.IsMovementLocked, Player.IsRotationLocked, Player.AnimationPlaying);

    [Fact]
    public void A_flashlight_is_picked_up_switched_and_goes_out_with_its_owner()
    {
        var (service, light) = (Get<FlashlightService>(), House.RequireGameObjectByName("FlashlightContainer").Get<Light>()!);
        Assert.Equal((false, false), (service.Activated, light.Enabled));
        // The flashlight must first be noticed by the service. Until then there is no controller
        // whose model could be activated.
        Assert.True(Host.RunUntil(() => service.FlashlightTakeController != null, 2));
        service.Activate(service.FlashlightTakeController!.FlashlightModel);
        Frames(3);
        Assert.Null(service.FlashlightTakeController);
        Assert.Equal((true, true), (service.Activated, light.Enabled));
        Player.Die();
        // Death puts out the light, but the service stays activated.
        Assert.Equal((true, false), (service.Activated, light.Enabled));
    }

    [Fact]
    public void The_faint_light_is_lost_in_dark_places_and_comes_back_outside()
    {
        var light = House.RequireGameObjectByName("PointLight").Get<Light>()!;
        var bright = light.Intensity;
        Player.SetPosition(new Position(-4, 0, 0));
        Walk(150);
        // The light changes in steps, so the last one may overshoot. The range allows 0.01 below
        // zero here, and 0.02 above the first brightness on the way back.
        Assert.InRange(light.Intensity, -0.01f, 0);
        Player.SetPosition(new Position(0, 0, 0));
        Walk(150);
        Assert.InRange(light.Intensity, bright, bright + 0.02f);
    }

    [Fact]
    public void Low_passages_let_only_a_crouching_player_through()
    {
        // The obstacle is 0.4 deep around z = 3.5, so its near side is at 3.3. Someone who is
        // stopped ends before 3.4, someone who gets through ends beyond 4.
        Assert.InRange(Forward(), 0, 3.4f);
        Player.Mode = PlayerMode.SIT;
        Seconds(0.7f);
        Assert.InRange(Forward(), 4, 6);
        // When the player stands up again in any way, the passages shut.
        Player.Spawn(new Position(0, 0, 0));
        Seconds(0.7f);
        Assert.InRange(Forward(), 0, 3.4f);
    }

    [Fact]
    public void The_hand_of_a_crouching_player_hangs_low_unless_he_could_shoot()
    {
        var hand = House.RequireGameObjectByName("ToolContainer").Transform;
        var gun = Spawn<WeaponController>("boostStunGun");
        Tools.AddBoostTool(gun);
        // The gun has to be loaded, since the hand stays up only for a player who could shoot.
        gun.Reload();
        Seconds(1);
        var up = hand.LocalPosition.Y;
        Player.Mode = PlayerMode.SIT;
        Seconds(1);
        Assert.InRange(hand.LocalPosition.Y, up - 0.05f, up + 0.05f);
        // With a hammer instead of the loaded gun the hand of the still crouching player sinks by
        // 0.1 to 0.3.
        Taken("hammer");
        Seconds(1);
        Assert.InRange(hand.LocalPosition.Y, up - 0.3f, up - 0.1f);
    }

    [Fact]
    public void The_view_goes_down_and_up_within_a_moment()
    {
        var eyes = Player.MainCameraContainer.Transform;
        // The second round starts from the height at which the first ended, so the order of the
        // two entries matters.
        foreach (var (mode, from, to) in new[] { (PlayerMode.SIT, 1.7f, 0.8f), (PlayerMode.STAND, 0.8f, 1.7f) })
        {
            var before = eyes.Position.Y;
            Assert.Equal(from, before, 0.01f);
            Player.Mode = mode;
            Frames(1);
            // The whole way is 0.9. After one frame the eyes must have moved by at least 0.05 but
            // at most 0.4, so the view neither lags nor jumps.
            Assert.InRange(MathF.Abs(eyes.Position.Y - before), 0.05f, 0.4f);
            Seconds(0.5f);
            Assert.Equal(to, eyes.Position.Y, 0.01f);
        }
    }

    [Theory]
    [InlineData(4, 4.8f, false)]
    [InlineData(4, 0, true)]
    public void Ledges_are_jumped_and_shafts_are_deadly(float x, float z, bool deadly)
    {
        var heard = Heard(House);
        Player.SetPosition(new Position(x, 0, z));
        Seconds(0.1f);
        Assert.Equal((true, true, true), Held);
        // With game time stopped the scene must not go on, however many frames run, so the player
        // is still held afterwards.
        Clock.TimeScale = 0;
        Seconds(4);
        Assert.Equal((true, true, true), Held);
        Clock.TimeScale = 1;
        Seconds(5);
        Assert.Equal((false, false, false), Held);
        // Both places lead to the same target, but only the shaft reports a death, and exactly
        // one.
        Assert.Equal(deadly ? 1 : 0, heard.Count(name => name == PlayerEvent.DIED));
        if (!deadly) Assert.InRange(Vector3.Distance(Player.Transform.Position, new(0, 0, -5)), 0, 0.3f);
    }

    [Fact]
    public void A_player_who_is_struck_down_at_a_shaft_does_not_fall_into_it_the_next_morning()
    {
        var heard = Heard(House);
        Get<PlayerService>().CriticalHit(lockPlayer: true);
        // The blow is already under way when the player is moved onto the shaft, so two causes of
        // death compete.
        Seconds(1.5f);
        Player.SetPosition(new Position(4, 0, 0));
        Assert.True(Host.RunUntil(() => Player.Dead, 5));
        Get<PlayerService>().Revive();
        Player.Spawn(new Position(0, 0, 0));
        // The other test shows that a fall is over within this time. A fall left over from the
        // night would therefore show as a second DIED event or as a lock still held.
        Seconds(5);
        Assert.Equal((false, 1), (Player.Dead, heard.Count(name => name == PlayerEvent.DIED)));
        Assert.Equal((false, false, false), Held);
    }

    [Fact]
    public void The_view_stops_at_the_zenith_and_comes_back_at_once()
    {
        // At this sensitivity one unit of mouse movement turns the view by one degree, so Look can
        // be given degrees.
        Player.SetCameraSensitivity(1 / 0.022f);
        Look(120);
        Assert.Equal(90, Up(), 0.1f);
        // The 30 degrees pulled beyond the zenith are not kept: 90 - 20 gives 70. If they were,
        // 120 - 20 would still leave the view at 90.
        Look(-20);
        Assert.Equal(70, Up(), 0.1f);
        // However far the player pulls the mouse, the view never turns over.
        Look(400);
        Assert.Equal(90, Up(), 0.1f);
    }

    [Fact]
    public void Locks_are_counted_and_one_released_too_often_locks_as_well()
    {
        var heard = Heard(Player);
        Player.LockMovement();
        Player.LockMovement();
        Player.UnlockMovement();
        Assert.True(Player.IsMovementLocked);
        Player.UnlockMovement();
        Assert.False(Player.IsMovementLocked);
        // This release has no lock to match it, and the player counts as locked again. Callers
        // must therefore pair each unlock with a lock.
        Player.UnlockMovement();
        Assert.True(Player.IsMovementLocked);
        // Each call tells one event. The first release still tells LOCKED, because one of the two
        // locks remains, and the two later ones tell UNLOCKED.
        Assert.Equal([PlayerEvent.LOCKED, PlayerEvent.LOCKED, PlayerEvent.LOCKED, PlayerEvent.UNLOCKED, PlayerEvent.UNLOCKED], heard);
    }

    [Theory]
    [InlineData(PlayerMode.STAND, 1, true)]
    [InlineData(PlayerMode.SIT, 0.4f, false)]
    public void Steps_are_announced_five_times_a_second_and_sound_only_upright(PlayerMode mode, float noise, bool sounds)
    {
        List<float> told = [];
        House.AddListener<PlayerFootstepsEvent>(PlayerFootstepsEvent.SOUNDED, evt => told.Add(evt.NoizeLevel));
        Player.Mode = mode;
        Player.Spawn(new Position(0, 0, -4));
        // Spawning makes the player stand up, so the mode has to be set again afterwards.
        Player.Mode = mode;
        var feet = Player.Object.Get<SoundSource>()!;
        var heard = false;
        for (var step = 0; step < 50; step++)
        {
            Player.Move(new Vector3(0, 0.02f, 0));
            Frames(1);
            // Asked in each frame, because a short step may have faded by the time the loop ends.
            heard |= feet.Playing;
        }
        Assert.InRange(told.Count, 4, 5);
        Assert.All(told, level => Assert.Equal(noise, level));
        Assert.Equal(sounds, heard);
    }

    /// <summary>
    /// Arguments are evaluated from left to right, so the first turn is measured with the old
    /// sensitivity and the second with 10. Swapping them would measure both with 10.
    /// </summary>
    [Fact]
    public void The_settings_slider_counts_at_once() => Assert.Equal(Turned(100) * 2, Turned(100, sensitivity: 10), 0.1f);

    [Fact]
    public void A_bite_pushes_away_from_the_rat_but_not_from_nowhere()
    {
        var start = Player.Transform.Position;
        // A blow from the zero vector has no known source, and one from the player's own place
        // gives no direction, so neither may move him.
        Assert.Equal(start, Bitten(from: Vector3.Zero));
        Assert.Equal(start, Bitten(from: start));
        var pushed = Bitten(from: start + new Vector3(0, 0, 1));
        // The blow comes from one metre ahead on z, so the push goes the other way, by half a
        // metre to a metre.
        Assert.InRange(pushed.Z - start.Z, -1, -0.5f);

        Vector3 Bitten(Vector3 from)
        {
            Get<PlayerService>().Hit(from).Done();
            Seconds(1);
            return Player.Transform.Position;
        }
    }

    [Fact]
    public void Two_blows_in_a_row_leave_nothing_red_on_the_screen()
    {
        Get<PlayerService>().PlayHitAnimation(claws: true).Done();
        Seconds(0.3f);
        Get<PlayerService>().PlayHitAnimation(claws: true).Done();
        Seconds(0.1f);
        // The second blow falls while the first effect still runs, so both exist side by side and
        // each has to remove itself.
        Assert.Equal(2, Scenes.FindAll<HitPlayerScreenEffect>().Count);
        Seconds(2);
        Assert.Empty(Scenes.FindAll<HitPlayerScreenEffect>());
    }

    [Fact]
    public void Only_the_monster_leaves_the_marks_of_claws()
    {
        Get<PlayerService>().Hit(new Vector3(1, 0, 0)).Done();
        Seconds(0.2f);
        Assert.Equal((0, 1), Marks());
        // The mark of the bite must be gone before the next blow, or it would be counted there as
        // well.
        Seconds(2);
        House.Dispatch(new HitEvent(HitEvent.CRITICAL_HIT));
        Seconds(0.2f);
        Assert.Equal((1, 0), Marks());

        static (int, int) Marks() => (Scenes.FindAll<HitPlayerScreenEffect>().Count, Scenes.FindAll<HurtPlayerScreenEffect>().Count);
    }

    private void Walk(int steps)
    {
        for (var i = 0; i < steps; i++)
        {
            // The player walks to and fro, and so stays in his place.
            Player.Move(new Vector3(0, i % 2 == 0 ? 0.05f : -0.05f, 0));
            Frames(1);
        }
    }

    /// <summary>How far the player gets when he walks forward from the middle.</summary>
    private float Forward()
    {
        Player.SetPosition(new Position(0, 0, 0));
        for (var i = 0; i < 200; i++)
        {
            Player.Move(new Vector3(0, 0.02f, 0));
            Frames(1);
        }
        return Player.Transform.Position.Z;
    }

    /// <summary>Degrees by which the player has turned to the right after the mouse has moved.</summary>
    private float Turned(float pixels, float? sensitivity = null)
    {
        // Without a value the setting is left as it is, which lets a caller measure the
        // sensitivity in force.
        if (sensitivity is { } value) Get<TechSettingsService>().SetCameraSensitivity(value);
        Player.SetRotation(0, 0, 0);
        Player.Rotate(new Vector3(pixels, 0, 0));
        return Player.Transform.Euler.Y;
    }

    private void Look(float degreesUp) => Player.Rotate(new Vector3(0, degreesUp, 0));

    /// <summary>
    /// The height of the forward vector is the sine of the angle. Clamp keeps a rounding error just
    /// above 1 from giving NaN. A view that turned over would read as less than 90: 110 degrees has
    /// the same sine as 70.
    /// </summary>
    private float Up() => float.RadiansToDegrees(MathF.Asin(Math.Clamp(Player.MainCameraContainer.Transform.Forward.Y, -1, 1)));
}
