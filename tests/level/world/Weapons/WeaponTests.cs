/*
 * Checks loading, shooting and what a shot leaves behind, for a slingshot, a stun gun and a boost
 * gun. A weapon is a tool: it has to be in the hand, gets its ammunition from a box, a cartridge
 * or a direct Reload, and is fired through the WeaponService. Shots take time to fly, so the tests
 * wait before they look at the target.
 */
namespace Noxel.Tests.Level.World.Weapons;

public class WeaponTests() : RoomFixture("""
    <use template="World/AmmoBox/pfAmmoBox" name="pfAmmoBox"><Transform position="2 0 0"/></use>
    <use template="World/AmmoBox/pfSingleAmmo" name="pfCartridge"><Transform position="-2 0 0"/></use>
    <object name="pfGlassWatcher"><Transform position="0 1.7 2"/><BoxCollider trigger="true"/></object>
    <use template="World/Latch/pfLatch" name="pfLatch"><Transform position="0 1.5 4" rotation="0 180 0"/></use>
    <use template="World/Latch/pfLatch" name="pfLatchBelow"><Transform position="4 0 -0.05"/></use>
    """)
{
    private static WeaponService Weapons => Get<WeaponService>();

    [Fact]
    public void A_slingshot_is_loaded_with_one_stone_and_shoots_it_once()
    {
        var slingshot = Taken<WeaponController>("slingshot");
        Frames(2);
        // Shooting with an empty weapon throws nothing, but writes a line to the log.
        Weapons.Shoot();
        Assert.Contains(LogLines.Texts, line => line.EndsWith("the number of ammo in a weapon is 0", StringComparison.Ordinal));

        var box = Thing<AmmoBoxController>("pfAmmoBox");
        // Ammunition is tied to the weapon: the cartridge refuses the slingshot, while the box
        // accepts it as long as it is empty. With its one stone loaded, the box refuses it too.
        Assert.False(Thing<AmmoBoxController>("pfCartridge").CanUseTool(slingshot));
        Assert.True(box.CanUseTool(slingshot));
        Tools.Use(box);
        Assert.Equal((1, slingshot), (slingshot.CurrentAmmoCount, Tools.Tool));
        Assert.False(box.CanUseTool(slingshot));

        Weapons.Shoot();
        // The second shot follows at once with no stone left. It must do nothing, and the count
        // must end at 0, not below.
        Weapons.Shoot();
        Assert.False(Weapons.CanShoot());
        Seconds(1.5f);
        Assert.Equal(0, slingshot.CurrentAmmoCount);
        Assert.True(box.CanUseTool(slingshot));
        // The stone flew through the trigger in between and opened the latch.
        Assert.Equal(ObjectState.OPEN, Thing<StateObjectController>("pfLatch").ObjectState);
    }

    [Fact]
    public void A_stun_gun_stops_the_monster_and_a_cartridge_is_gone_once_taken()
    {
        var gun = Taken<WeaponController>("stunGun");
        var monster = Spawn("monster", new Vector3(0, 0, 3)).RequireComponent<Noxel.Monster.MonsterController>();
        var cartridge = Thing<SingleAmmoController>("pfCartridge");
        Tools.Use(cartridge);
        // The cartridge holds a single load and vanishes from the room when the gun takes it.
        Assert.Equal((1, false), (gun.CurrentAmmoCount, cartridge.Object.Active));
        Frames(2);
        Weapons.Shoot();
        Seconds(0.5f);
        Assert.True(monster.Stunned);
    }

    [Fact]
    public void A_stone_flies_past_the_one_who_shoots_it_and_is_heard_where_it_falls()
    {
        var slingshot = Taken<WeaponController>("slingshot");
        slingshot.Reload();
        Player.SetPosition(new(4, 0, 0));
        Frames(2);
        // The camera looks straight down and the latch lies at the player's feet, so the stone has
        // to pass through his own body to open it.
        Player.CameraLocalRotation = Angles.FromEuler(90, 0, 0);
        List<Vector3> heard = [];
        House.AddListener<NoizeEvent>(NoizeEvent.SOUNDED, evt =>
        {
            // Keeps only the noises of level 1, so that quieter ones don't count as the stone's
            // fall.
            if (evt.NoizeLevel == 1) heard.Add(evt.NoizePoint);
        });
        Weapons.Shoot();
        Seconds(1.5f);
        Assert.Equal(ObjectState.OPEN, Thing<StateObjectController>("pfLatchBelow").ObjectState);
        // The noise must come from within 1 metre of the player's feet, where the stone lands.
        Assert.Contains(heard, place => Vector3.Distance(place, new(4, 0, 0)) < 1);
    }

    [Fact]
    public void A_gun_of_a_boost_is_gone_after_its_shot()
    {
        var gun = Spawn<WeaponController>("boostStunGun");
        Tools.AddBoostTool(gun);
        gun.Reload();
        Frames(2);
        Weapons.Shoot();
        Seconds(2);
        Assert.Null(Tools.Tool);
        Assert.False(gun.Alive);
        // The shot may outlive the gun, so the bullet gets more time before the test makes sure
        // that it too has been cleared away.
        Seconds(5);
        Assert.Null(House.FindComponent<BulletController>());
    }
}
