/*
 * Checks the name and the thought shown for the thing in the player's sight. The constructor
 * prepares the crosshair and the bottom panel, with a lock straight ahead at yaw 0. Tests then
 * change states or Turn the player, and read both texts from the scene through Said.
 */
namespace Noxel.Tests.Level.World.Hud;

public class AdviceInSightTests : RoomFixture
{
    public AdviceInSightTests() : base("""
        <object name="pfLock"><Transform position="0 1.6 2"/><LockModel objectId="pfLock"/><BoxCollider size="0.3 0.3 0.3"/></object>
        <object name="pfLamp"><LampModel objectId="pfLamp"/></object>
        """)
    {
        Get<CrossChairManager>().Init();
        Get<CrossChairManager>().CrossChairEnabled = true;
        Assert.Null(Wait(Get<UIService>().Create<BottomPanel>(UiModel.Create<BottomPanel>())).Error);
        Frames(5);
    }

    [Fact]
    public void The_texts_about_a_thing_follow_its_state_and_go_when_the_player_looks_away()
    {
        Assert.Equal(("#object_lock_tip", "#object_lock_close_msg"), Said());
        // Kept to show that a change to the lamp, which is not in sight, leaves the very same
        // panel in place rather than building a new one.
        var name = Scenes.FindFirst<SimpleToolTipPanel>();
        Thing<StateObjectController>("pfLamp").ObjectState = ObjectState.ON;
        Frames(3);
        Assert.Same(name, Scenes.FindFirst<SimpleToolTipPanel>());
        Thing<StateObjectController>("pfLock").ObjectState = ObjectState.UNLOCK;
        Frames(3);
        Assert.Equal(("#object_lock_tip", null), Said());
        Turn(180);
        Assert.Equal((null, null), Said());

        Get<ObjectAdviceInfoService>().Enabled = false;
        Turn(0);
        // The lock is selected again, so the missing texts are due to the switched-off service.
        Assert.NotNull(Get<SelectService>().Selected);
        Assert.Equal((null, null), Said());
    }

    [Fact]
    public void Each_key_to_a_padlock_has_a_name_of_its_own()
    {
        string[] keys = ["exitKey", "extraKey", "cellKey"];
        Assert.Equal(keys.Select(key => $"tool_{key}_tip"), keys.Select(key => Get<ObjectAdviceService>().GetTooltip(Spawn(key, new Vector3(3, 0, 0)))));
    }

    [Fact]
    public void A_name_that_is_hidden_while_it_loads_is_not_shown()
    {
        var names = Get<ToolTipManager>();
        names.HideAllTooltips();
        names.ShowToolTip<SimpleToolTipPanel>("#late");
        // No frame has run since the request, so the panel must not turn up when its loading ends.
        names.HideAllTooltips();
        Frames(5);
        Assert.Empty(Scenes.FindAll<SimpleToolTipPanel>());
    }

    /// <summary>
    /// A text that is not in the scene gives null. Two name panels at once make SingleOrDefault
    /// throw, so leftovers fail the test.
    /// </summary>
    private static (string? Name, string? Thought) Said() =>
        (Scenes.FindAll<SimpleToolTipPanel>().SingleOrDefault()?.Object.InChildren<UILabel>()?.Text, Scenes.Find("HintText")?.Get<UILabel>()?.Text);

    private void Turn(float yaw)
    {
        Player.SetRotation(0, yaw, 0);
        Frames(5);
    }
}
