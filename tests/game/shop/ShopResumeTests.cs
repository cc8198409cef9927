/*
 * Buys a skin, a wallpaper and two boosts, starts a level, uses both boosts, closes the game and
 * continues it. The checks then compare the resumed level with what the purchases and the used
 * boosts should leave. At the end the gun is fired, which must clear its slot and the inventory.
 */
namespace Noxel.Tests.Game.Shop;

/// <summary>The server keeps what the player has bought, not the saved game: both must fit together when the game is resumed.</summary>
public sealed class ShopResumeTests : SavedGameRun
{
    [Fact]
    public void A_resumed_game_has_what_the_player_bought()
    {
        Run.WaitFor(Get<ApiClient>().Request<bool>(ApiRequest.Create("buttons/add").AddParam("buttonCount", 500).Build()));
        // The buttons were added by a direct call to the server, so the game has to fetch its new
        // balance before it can pay.
        Run.WaitFor(Get<SelfInfoService>().Update().Then(() => true));
        var shop = Get<ShopService>();
        Run.WaitFor(shop.BuySkin("skinAsh"));
        Run.WaitFor(shop.BuyDecor("wallRed"));
        Run.WaitFor(shop.BuyBoost("boostSpeed"));
        Run.WaitFor(shop.BuyBoost("boostStunGun"));
        Run.WaitFor(() => !Get<BoostService>().CanAddBonus || Get<BoostService>().GetBoosts().Count(boost => !boost.IsShop) == 2);

        Play(LevelDifficulty.NORMAL);
        Use<ModificationBoostSlot>();
        Use<ToolBoostSlot>();
        Run.WaitFor(() => Get<ToolService>().Tool != null);
        CloseWindowAndContinue();

        Assert.StartsWith("pfMonsterAsh", World.Monster.Name);
        Assert.Equal("mtWallRed", World.GetObjectByName("pfWallpaperHall")!.Get<Renderer>()!.Material!.Name);
        // The boost for speed is used up. The gun is back in its pocket and nowhere else.
        Assert.Empty(Scenes.FindAll<ModificationBoostSlot>());
        Assert.Null(Get<ToolService>().Tool);
        Use<ToolBoostSlot>();
        Run.WaitFor(() => Get<ToolService>().Tool != null);
        // A gun restored from the save and made once more from the pocket would give two weapons
        // of that name.
        Assert.Single(World.GetControllers<WeaponController>(), weapon => weapon.Object.Name.StartsWith(Get<ToolService>().Tool!.Target.Name, StringComparison.Ordinal));
        Run.Frames(60);
        Run.Hands.Press(Key.R);
        Run.Frames(2);
        Run.Hands.Release(Key.R);
        Run.WaitFor(() => Scenes.FindAll<ToolBoostSlot>().Count == 0);
        Run.WaitFor(() => Get<InventoryService>().Inventory.Items.TrueForAll(item => item.Type != InventoryType.BOOST));
    }

    private void Use<T>() where T : SessionBoostSlot
    {
        // Single also demands that exactly one such slot exists. The click is raised on the button
        // itself, without the pointer.
        Assert.Single(Scenes.FindAll<T>()).Object.Get<Button>()!.OnClick.Raise();
        Run.Frames(20);
    }
}
