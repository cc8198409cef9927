/*
 * Crafts a slingshot at a workbench out of a fork and a piece of rubber. The first test uses the
 * parts in both orders and follows the bench from attaching to the finished weapon. The second
 * calls the creation directly to check that it happens once.
 */
namespace Noxel.Tests.Level.World.Crafting;

public class CraftTests() : RoomFixture("""<use template="World/Workbench/pfWorkbench" name="pfWorkbench"><Transform position="0 0 2"/></use>""")
{
    private static CraftController Bench => Thing<CraftController>("pfWorkbench");

    [Theory]
    [InlineData("fork", "rubber")]
    [InlineData("rubber", "fork")]
    public void Parts_in_any_order_become_a_slingshot(string first, string second)
    {
        List<string> crafted = [];
        Get<CraftService>().AddListener<CraftEvent>(CraftEvent.CRAFTED, evt => crafted.Add(evt.CraftId));
        // A hammer is no part of the recipe and is refused.
        Taken("hammer");
        Assert.False(Bench.CanUseTool(Tools.Tool!));

        var part = Taken<DefaultToolObjectController>(first);
        Use(Bench);
        // The attached part hangs on the bench, out of the player's reach.
        Assert.False(part.IsReachable(1));
        Assert.EndsWith("Attach", part.Object.Parent!.Name);
        Seconds(0.5f);
        Assert.Equal(ObjectState.NORMAL, Bench.ObjectState);
        // A second tool of the same kind doesn't fit.
        Assert.False(Bench.CanUseTool(new TestTool(part.ToolId, part.ToolType)));

        Taken(second);
        Use(Bench);
        // The second part starts the crafting at once, but CRAFTED is sent later, within 2.5
        // seconds.
        Assert.Equal(ObjectState.CRAFTING, Bench.ObjectState);
        Assert.Empty(crafted);
        Seconds(2.5f);
        Assert.Equal(["slingshot"], crafted);
        Assert.False(part.Alive);

        // The test makes this call itself, then gives the creation a few frames.
        Bench.OnCreateCraftedObject();
        Frames(3);
        var slingshot = Assert.Single(House.GetControllers<WeaponController>());
        Assert.True(slingshot.IsReachable(1));
        Tools.Take(slingshot);
        Assert.Same(slingshot, Get<WeaponService>().GetWeapon());
    }

    [Fact]
    public void A_tool_is_crafted_only_once_and_counts_as_crafted_only_when_it_exists()
    {
        // Both calls come before a frame has run, while the first tool doesn't exist yet. The
        // second must still not make another one.
        Bench.OnCreateCraftedObject();
        Bench.OnCreateCraftedObject();
        Assert.False(Bench.Crafted);
        Frames(5);
        Assert.True(Bench.Crafted);
        Assert.Single(House.GetControllers<WeaponController>());
    }
}
