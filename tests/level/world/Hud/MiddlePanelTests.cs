/*
 * Checks what the player sees while a trap holds him. Two tests create the middle panel and send
 * it TrapEvents without a real trap; the third spawns one and watches the right-hand menu instead.
 */
namespace Noxel.Tests.Level.World.Hud;

public class MiddlePanelTests() : RoomFixture("")
{
    [Fact]
    public void Pain_is_shown_only_while_the_player_is_in_a_trap()
    {
        Assert.Null(Wait(Get<UIService>().Create<MiddlePanel>(UiModel.Create<MiddlePanel>())).Error);
        Seconds(1);
        Assert.False(Hurts());
        House.Dispatch(new TrapEvent(TrapEvent.TRAP_CAPTURED));
        Seconds(1);
        Assert.True(Hurts());
        House.Dispatch(new TrapEvent(TrapEvent.TRAP_RELEASED));
        Seconds(2);
        Assert.False(Hurts());
    }

    [Fact]
    public void In_each_trap_the_player_has_to_free_himself_from_the_start()
    {
        Assert.Null(Wait(Get<UIService>().Create<MiddlePanel>(UiModel.Create<MiddlePanel>())).Error);
        House.Dispatch(new TrapEvent(TrapEvent.TRAP_CAPTURED));
        // Progress comes in percent and the bar is filled from 0 to 1. 90.9 must show as 0.9, not
        // 0.909, and the comparison allows no tolerance.
        House.Dispatch(new TrapEvent(TrapEvent.TRAP_UNLOCK_PROGRESS, 90.9f));
        Seconds(1);
        Assert.Equal(0.9f, Torn());
        House.Dispatch(new TrapEvent(TrapEvent.TRAP_RELEASED));
        Seconds(1);
        House.Dispatch(new TrapEvent(TrapEvent.TRAP_CAPTURED));
        // Just one frame, so the bar must be empty at once when the next trap closes.
        Frames(1);
        Assert.Equal(0, Torn());

        static float Torn() => Scenes.Find("pfTrapUnlockProgressBar")!.Get<Image>()!.FillAmount;
    }

    [Fact]
    public void In_a_trap_the_key_that_frees_the_player_offers_nothing_else()
    {
        var menu = Get<RightMenuManager>();
        menu.LoadRightPanel();
        Seconds(0.5f);
        menu.ButtonsEnabled = true;
        // One unit in front of the camera, where the player sees the hammer without turning.
        Spawn("hammer", Player.MainCameraContainer.Transform.Position + Player.MainCameraContainer.Transform.Forward);
        Seconds(0.5f);
        Assert.True(Offered(MenuItemType.TAKE_TOOL));
        var trap = Spawn<TrapController>("monsterTrap");
        Seconds(0.5f);
        Assert.NotNull(trap.Victim);
        // Something is still selected, so the trap, not a lost selection, takes the offer away.
        Assert.NotNull(Get<SelectService>().Selected);
        Assert.False(Offered(MenuItemType.TAKE_TOOL));
        trap.Release();
        // No frame runs after the release, so the offer must return at once.
        Assert.True(Offered(MenuItemType.TAKE_TOOL));
    }

    private static bool Offered(MenuItemType type) => Scenes.FindAll<MenuItemViewModel>().Exists(item => item.MenuItemType == type && item.Object.ActiveInScene);

    private static bool Hurts() => Scenes.FindAll<Image>().Exists(image => image.Object.ActiveInScene && image.Sprite?.Name == "txPain");
}
