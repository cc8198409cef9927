/*
 * Checks who may enter a hiding place, what hiding does to the player, and that leaving it undoes
 * this. The markup puts the inside at x = 5 and the way out at x = 4, and the tests move the
 * player along that axis. They call the controller directly, or ask through SafePlaceWorldService.
 */
namespace Noxel.Tests.Level.Actors.Hiding;

public sealed class HidingTests() : RoomFixture("""
    <object name="pfHide" layer="12">
      <SafePlaceModel objectType="CUPBOARD" interactDistance="2" playerPositionEnter="pfHide/Enter" playerPositionExit="pfHide/Exit" monsterInteractPosition="pfHide/Exit"/>
      <object name="Enter"><Transform position="5 0 0" rotation="0 -90 0"/></object>
      <object name="Exit"><Transform position="4 0 0"/></object>
    </object>
    """)
{
    private static SafePlaceController Hide => Thing<SafePlaceController>("pfHide");

    /// <summary>
    /// What hiding changes for eyes and ears, as one value that can be compared before and after.
    /// </summary>
    private (float, float) Senses => (Player.MainCamera.Near, Player.MainCameraContainer.Get<SoundListener>()!.Cover);

    [Fact]
    public void Only_a_free_player_who_is_near_enough_gets_in()
    {
        // The way out is at x = 4 and the allowed distance is 2, limit included: 1.9 is too far by
        // 0.1, and 2 is just near enough.
        Player.SetPosition(new(1.9f, 0, 0));
        Assert.False(Hide.CanInteract(Player));
        Player.SetPosition(new(2, 0, 0));
        Assert.True(Hide.CanInteract(Player));
        Assert.False(Hide.IsReachable(2));
        // With the rotation locked the player isn't free, so Enter must do nothing.
        Player.LockRotation();
        Hide.Enter(Player);
        Assert.True(Hide.IsEmpty());
        Player.UnlockRotation();
        Hide.Enter(Player);
        Assert.Equal(new Vector3(5, 0, 0), Player.Transform.Position);
        Assert.Equal((1, false, 2), (Player.MovementLockCount, Player.SelectionEnabled, Hide.Object.Layer));
        // There is room for only one player.
        Assert.False(Hide.CanInteract(Player));
    }

    /// <summary>The menu of possible actions asks in each frame, even in the last one of a level.</summary>
    [Fact]
    public void Hiding_places_are_of_no_use_once_the_player_has_left_the_house()
    {
        var places = Get<SafePlaceWorldService>();
        Player.SetPosition(new(4, 0, 0));
        Assert.True(places.CanInteract(Hide));
        EngineObject.DestroyNow(Player.Object);
        Assert.False(places.CanInteract(Hide));
    }

    [Fact]
    public void A_player_who_comes_out_at_once_sees_and_hears_clearly_again()
    {
        Player.SetPosition(new(4, 0, 0));
        var (heard, senses) = (Heard(Hide), Senses);
        Hide.Enter(Player);
        // Without this check the test would also pass if hiding changed nothing at all.
        Assert.NotEqual(senses, Senses);
        // No time has passed since Enter, so whatever hiding does gradually is cut short here.
        Hide.Exit();
        Assert.Equal(senses, Senses);
        Seconds(2);
        Assert.Equal((0, true, 0), (Player.MovementLockCount, Player.SelectionEnabled, Hide.Object.Layer));
        Assert.Equal(2, heard.Count);
        Assert.Empty(Scenes.FindAll<PlayerInSafePlaceScreenEffect>());
    }
}
