/*
 * Shows the panel of pockets on the screen and drives it with simulated clicks and keys, comparing
 * the pockets with the tool in the player's hand. Taken puts a tool into the session, and frames
 * must pass before the panel shows it. The helpers at the end read a pocket's icon, light and
 * active border from its child objects, so the checks see what the player would see.
 */
namespace Noxel.Tests.Level.Session.Inventory;

public class InventoryPanelTests() : RoomFixture("")
{
    [Fact]
    public void A_click_on_a_pocket_or_its_number_takes_its_tool_into_the_hand()
    {
        var (panel, error) = Wait(Get<UIService>().Create<SessionInventoryPanel>(UiModel.Create<SessionInventoryPanel>()));
        Assert.Null(error);
        Get<ScreenStructureManager>().AttachToSafeArea(panel!.Object, ScreenStructureManager.DEFAULT_DEPTH);
        Frames(5);
        var pockets = panel.Object.AllInChildren<SessionInventoryItem>();
        Assert.Equal([null, null, null], pockets.Select(Icon));

        var (hammer, pliers) = (Taken("hammer"), Taken("pliers"));
        Frames(5);
        Assert.Equal(["txHammerIcon", "txPliersIcon", null], pockets.Select(Icon));
        // The tool taken last is in the hand, so the second pocket is marked.
        Assert.Equal([false, true, false], pockets.Select(InHand));
        // A number shows just at the hammer: the pliers are in the hand already, and the third
        // pocket is empty.
        Assert.Equal(["1", "", ""], pockets.Select(pocket => Text(pocket, "Number")));
        // Tab stays down during the clicks and is released before the number keys are tried.
        Hands.Press(Key.Tab);
        Frames(2);
        Hands.Click(pockets[0].Object);
        Frames(2);
        Assert.Same(hammer, Tools.Tool);
        Assert.Equal([true, false, false], pockets.Select(InHand));
        // A click on an empty pocket leaves the tool in the hand.
        Hands.Click(pockets[2].Object);
        Frames(2);
        Assert.Same(hammer, Tools.Tool);

        Hands.Release(Key.Tab);
        Strike(Key.Digit2);
        Assert.Same(pliers, Tools.Tool);
        Strike(Key.Digit1);
        Assert.Same(hammer, Tools.Tool);
        // With the panel moved away by 1000, the number key must do nothing, so the hammer stays.
        panel.Transform.LocalPosition -= new System.Numerics.Vector3(0, 1000, 0);
        Strike(Key.Digit2);
        Assert.Same(hammer, Tools.Tool);

        // The hammer's pocket becomes empty while the pliers keep theirs, and the hand takes the
        // pliers.
        Tools.Drop();
        Assert.Equal([null, "txPliersIcon", null], pockets.Select(Icon));
        Assert.Equal((pliers, true), (Tools.Tool, InHand(pockets[1])));
    }

    [Fact]
    public void A_tool_that_takes_the_place_of_another_lights_its_pocket_up()
    {
        var panel = Wait(Get<UIService>().Create<SessionInventoryPanel>(UiModel.Create<SessionInventoryPanel>())).Item1!;
        Get<ScreenStructureManager>().AttachToSafeArea(panel.Object, ScreenStructureManager.DEFAULT_DEPTH);
        Frames(5);
        var pockets = panel.Object.AllInChildren<SessionInventoryItem>();
        foreach (var tool in new[] { "hammer", "pliers", "screwdriver" }) Taken(tool);
        // Taking a tool lights its pocket up, so the light must fade before the fourth tool is
        // taken.
        Frames(400);
        Assert.All(pockets, pocket => Assert.InRange(Light(pocket), 0, 0.81f));
        // All three pockets are full, so the saw replaces the screwdriver, the tool in the hand,
        // in the third. Its light must still be full after 20 frames.
        Taken("handSaw");
        Frames(20);
        Assert.Equal([false, false, true], pockets.Select(pocket => Light(pocket) == 1));
    }

    /// <summary>
    /// Frames pass after the press and after the release, so that two strikes in a row count as
    /// two.
    /// </summary>
    private void Strike(Key key)
    {
        Hands.Press(key);
        Frames(2);
        Hands.Release(key);
        Frames(2);
    }

    /// <summary>
    /// Null for an empty pocket, since no sprite is set over the slot's own.
    /// </summary>
    private static string? Icon(SessionInventoryItem pocket) => pocket.Object.RequireChildRecursive("ItemSlot", true).Get<Image>()!.OverrideSprite?.Name;

    private static float Light(SessionInventoryItem pocket) => pocket.Object.Get<Fader>()!.Opacity;

    private static bool InHand(SessionInventoryItem pocket) => pocket.Object.RequireChildRecursive("BorderSlotActive", true).Active;
}
