/*
 * Checks which actions the right-hand menu offers for what the player sees and holds, and what the
 * keys then do. The constructor builds the room from Things, loads the right panel and enables its
 * buttons, so a test starts with a working menu. A test aims with LookAt or takes a tool, presses
 * keys with Strike, and compares Offered with the expected items. LookAt and Strike run some
 * frames before they return, so the game has reacted by the time the menu is read.
 */
namespace Noxel.Tests.Level.World.Hud;

public class ActionMenuTests : RoomFixture
{
    /// <summary>
    /// The tests aim at these positions by number, so a thing that is moved here must be moved
    /// there too. The positions of Inside and Outside count from their parent: the wardrobe stands
    /// at height 1, so -1 puts both on the floor, and the bed's Outside ends up at x = -3.5 + 2.5 =
    /// -1.
    /// </summary>
    private const string Things = """
        <object name="pfLamp"><Transform position="0 1.6 2"/><LampModel objectId="pfLamp"/><BoxCollider size="0.3 0.3 0.3"/></object>
        <use template="World/Door/pfDoor" name="pfDoor"><Transform position="2 0 0"/><DoorModel objectId="pfDoor"/></use>
        <use template="World/FlashLight/pfFlashLight" name="pfFlashLight"><Transform position="-2 1 0"/></use>
        <object name="pfWardrobe">
          <Transform position="0 1 -2"/>
          <SafePlaceModel objectType="CUPBOARD" playerPositionEnter="pfWardrobe/Inside" playerPositionExit="pfWardrobe/Outside" monsterInteractPosition="pfWardrobe/Outside"/>
          <BoxCollider size="1 2 0.5"/>
          <object name="Inside"><Transform position="0 -1 0"/></object>
          <object name="Outside"><Transform position="0 -1 1"/></object>
        </object>
        <object name="pfBed">
          <Transform position="-3.5 0.4 -4.5"/>
          <SafePlaceModel objectType="BED" playerPositionEnter="pfBed/Inside" playerPositionExit="pfBed/Outside" monsterInteractPosition="pfBed/Outside"/>
          <BoxCollider size="4 0.8 1"/>
          <object name="Inside"><Transform position="0 -0.4 0"/></object>
          <object name="Outside"><Transform position="2.5 -0.4 0"/></object>
        </object>
        """;

    public ActionMenuTests() : base(Things)
    {
        // The panel gets 0.3 seconds to appear before its buttons are enabled.
        Menu.LoadRightPanel();
        Seconds(0.3f);
        Menu.ButtonsEnabled = true;
    }

    private static RightMenuManager Menu => Get<RightMenuManager>();

    /// <summary>
    /// Reads the scene anew at each call and leaves out inactive items. The order is kept, and
    /// tests that compare whole lists depend on it.
    /// </summary>
    private static List<MenuItemType> Offered => [.. Scenes.FindAll<MenuItemViewModel>().Where(item => item.Object.ActiveInScene).Select(item => item.MenuItemType)];

    [Fact]
    public void A_lamp_is_put_on_and_off_again_by_one_key()
    {
        LookAt(0, 1.6f, 2);
        Assert.Equal([MenuItemType.TURN_ON_LAMP], Offered);
        Strike(Key.E);
        Assert.Equal([MenuItemType.TURN_OFF_LAMP], Offered);
        // With the buttons off, E must do nothing. Had it worked, the lamp would now be off, and
        // TURN_ON_LAMP would come back below.
        Menu.ButtonsEnabled = false;
        Strike(Key.E);
        Assert.Empty(Offered);
        Menu.ButtonsEnabled = true;
        Assert.Equal([MenuItemType.TURN_OFF_LAMP], Offered);
    }

    [Fact]
    public void With_a_lock_in_hand_one_key_opens_the_door_and_the_other_locks_it()
    {
        Taken<ToolDoorLockController>("toolDoorLock");
        LookAt(2, 1.2f, 0);
        Assert.Equal([MenuItemType.OPEN_DOOR, MenuItemType.LOCK_DOOR, MenuItemType.DROP_TOOL], Offered);
        Strike(Key.E);
        Assert.True(Thing<DoorController>("pfDoor").Opened);
        // The door needs time to finish its swing, both here and after closing, because a moving
        // door offers no action and the lock could not be used.
        Seconds(1.2f);
        Thing<DoorController>("pfDoor").Close(needDispatchNoizeLevel: false);
        Seconds(1.2f);
        Strike(Key.MouseLeft);
        // Locking uses up the lock: the door is blocked and the hand is empty.
        Assert.Equal((ObjectState.BLOCKED, null), (Thing<DoorController>("pfDoor").ObjectState, Tools.Tool));
    }

    /// <summary>Presses the key once, then again, and then holds it.</summary>
    [Fact]
    public void With_nothing_to_use_it_on_the_hand_holds_out_its_tool_and_only_parts_are_explained()
    {
        string[] tools =
        [
            "exitKey", "pliers", "nailPuller", "handle", "extraKey", "belt", "electricTape", "fuse", "valve", "handSaw", "skull", "darkBook", "teddy", "rabbit", "monkey",
            "pipe", "lighter", "glove", "hammer", "screwdriver", "lockerKey", "cellKey", "fireiron", "ratFood", "floorBoard", "fork", "rubber", "grip", "coil", "battery",
        ];
        // Parts of the slingshot and the stun gun.
        string[] parts = ["fork", "rubber", "grip", "coil", "battery"];
        // The listener is added once and shared by all rounds, so the count is set back to zero
        // for each tool.
        var answers = 0;
        Get<AnswerService>().AddListener<AnswerEvent>(AnswerEvent.SAID, _ => answers++);
        foreach (var id in tools)
        {
            answers = 0;
            var tool = Taken(id);
            // A point high up, away from the things in the room, so that the tool has nothing to
            // work on.
            LookAt(0, 5, 5);
            Seconds(0.4f);
            // Measured after the pause, when the tool has come to rest. The first press must move
            // it from here, and at the end it must be back within 0.001.
            var still = tool.Target.Transform.LocalPosition;
            Strike(Key.R);
            Assert.NotEqual(still, tool.Target.Transform.LocalPosition);
            Strike(Key.R);
            Hands.Press(Key.R);
            Seconds(1);
            Hands.Release(Key.R);
            Assert.Equal((tool, false), (Tools.Tool, tool.ToolUsed));
            Assert.InRange(Vector3.Distance(still, tool.Target.Transform.LocalPosition), 0, 0.001f);
            // A part is explained three times, for the two short presses and the long one; other
            // tools stay silent. The id is on both sides only so that a failure names the tool.
            Assert.Equal((id, parts.Contains(id) ? 3 : 0), (id, answers));
            // Empties the hand before the thing is destroyed, so that the next round starts
            // without a tool.
            Tools.Drop();
            House.DestroyThing(tool.Target);
        }
    }

    [Fact]
    public void A_moving_door_offers_no_action()
    {
        LookAt(2, 1.2f, 0);
        Assert.Equal([MenuItemType.OPEN_DOOR], Offered);
        Thing<DoorController>("pfDoor").Open(Player.Position);
        // Two frames are enough for the door to start moving but not to arrive.
        Frames(2);
        Assert.Empty(Offered);
    }

    [Fact]
    public void Keys_struck_together_act_one_after_the_other()
    {
        List<Key> heard = [];
        House.AddListener<KeyboardWorldEvent>(KeyboardWorldEvent.KEY_PRESSED, evt => heard.Add(evt.KeyCode));
        // All five go down before a frame runs. The expected order differs from the order of
        // pressing, so the game must have an order of its own.
        foreach (var key in new[] { Key.LeftShift, Key.L, Key.R, Key.Q, Key.E }) Hands.Press(key);
        Frames(2);
        Assert.Equal([Key.E, Key.R, Key.Q, Key.L, Key.LeftShift], heard);
    }

    [Fact]
    public void The_tool_of_a_boost_cannot_be_dropped_and_no_tool_can_while_the_player_hides()
    {
        var hammer = Taken("hammer");
        Assert.Contains(MenuItemType.DROP_TOOL, Offered);
        Tools.AddBoostTool(Spawn<WeaponController>("boostStunGun"));
        Assert.DoesNotContain(MenuItemType.DROP_TOOL, Offered);
        // Brings the hammer back into the hand. Its DROP_TOOL is offered again in front of the
        // cupboard, so its absence inside must come from hiding.
        Tools.Select(hammer);
        LookAt(0, 1.2f, -1.8f);
        Assert.Equal([MenuItemType.ENTER_CUPBOARD, MenuItemType.DROP_TOOL], Offered);
        Strike(Key.E);
        Seconds(2);
        Assert.Equal([MenuItemType.EXIT_CUPBOARD], Offered);
    }

    [Fact]
    public void Hiding_under_a_bed_is_offered_as_soon_as_a_step_makes_it_possible()
    {
        // From here the bed is selected, yet hiding is not offered. This place is about 4.3 from
        // the bed's Outside, the next one 2.5.
        LookAt(-5, 0.4f, -4.5f, from: new Position(-5, 0, -3));
        var bed = Get<SelectService>().Selected;
        Assert.NotNull(bed);
        Assert.Empty(Offered);
        Player.SetPosition(new Position(-3, 0, -3));
        // Yaw 180 faces the bed, and the camera keeps its tilt from LookAt. The selected thing
        // thus stays the same, and the menu has to notice the step alone.
        Player.SetRotation(0, 180, 0);
        Frames(3);
        Assert.Same(bed, Get<SelectService>().Selected);
        Assert.Equal([MenuItemType.ENTER_CUPBOARD], Offered);
    }

    [Fact]
    public void The_flashlight_can_be_switched_on_and_off_once_the_player_has_it()
    {
        MenuItemType[] light = [MenuItemType.FLASHLIGHT_ON, MenuItemType.FLASHLIGHT_OFF];
        Assert.Empty(Offered.Intersect(light));
        LookAt(-2, 1, 0);
        Assert.Equal([MenuItemType.FLASHLIGHT_ADD], Offered);
        Strike(Key.E);
        // The offer after taking it is to switch off. L reverses that and F reverses it again, so
        // both keys do the same.
        Assert.Equal([MenuItemType.FLASHLIGHT_OFF], Offered.Intersect(light));
        Strike(Key.L);
        Assert.Equal([MenuItemType.FLASHLIGHT_ON], Offered.Intersect(light));
        Strike(Key.F);
        Assert.Equal([MenuItemType.FLASHLIGHT_OFF], Offered.Intersect(light));
    }

    [Theory]
    [InlineData(Lang.EN)]
    [InlineData(Lang.RU)]
    public void All_buttons_for_the_tool_in_hand_fit_on_the_screen(Lang lang)
    {
        // The words must be loaded before the language is set, or the buttons would not have their
        // real widths.
        Assert.Null(Wait(Get<L10nLoader>().LoadEmbededLangs("Level").Then(() => true)).Error);
        Get<TechSettingsService>().SetLanguage(lang);
        LookAt(-2, 1, 0);
        Strike(Key.E);
        var weapon = Spawn<WeaponController>("slingshot");
        weapon.Reload();
        Tools.Take(weapon);
        Fit(MenuItemType.SHOOT);
        Strike(Key.L);
        Fit(MenuItemType.SHOOT);
        Taken("playerTrapTool");
        Fit(MenuItemType.PLAYER_TRAP_CHARGE);

        void Fit(MenuItemType deed)
        {
            Frames(3);
            // Of the last three items, the first two must be the deed and DROP_TOOL. The last is
            // not compared here; it is the button measured below.
            Assert.Equal([deed, MenuItemType.DROP_TOOL], Offered.TakeLast(3).SkipLast(1));
            var corners = new Vector3[4];
            ((RectTransform)Scenes.FindAll<MenuItemViewModel>().Find(item => item.MenuItemType == Offered[^1])!.Transform).Corners(corners);
            // The rightmost corner must leave 20 free at the screen's right edge.
            Assert.InRange(corners.Max(corner => corner.X), 0, Display.Width - 20);
        }
    }

    /// <summary>
    /// Holds the key for two frames so that the press is noticed, then gives the release three more
    /// to take effect.
    /// </summary>
    private void Strike(Key key)
    {
        Hands.Press(key);
        Frames(2);
        Hands.Release(key);
        Frames(3);
    }

    /// <summary>
    /// Without a given place, the player stands on the floor at a third of the way from the origin:
    /// for (2, 1.2, 0) at x = 0.67. The direction is worked out after the move, since it starts
    /// from the camera. The body takes the yaw and the camera the tilt.
    /// </summary>
    private void LookAt(float x, float y, float z, Position? from = null)
    {
        Player.SetPosition(from ?? new Position(x / 3, 0, z / 3));
        var look = Angles.ToEuler(Angles.Look(new Vector3(x, y, z) - Player.MainCameraContainer.Transform.Position));
        Player.SetRotation(0, look.Y, 0);
        Player.CameraLocalRotation = Angles.FromEuler(look.X, 0, 0);
        Frames(3);
    }
}
