/*
 * Checks that the food vanishes from the dish when the rat eats, and again when the snapshot of a
 * rat that has eaten is applied.
 */
namespace Noxel.Tests.Level.Actors.Rat;

public sealed class DishTests : QuietNightFixture
{
    [Fact]
    public void What_the_rat_has_eaten_is_no_longer_in_its_dish()
    {
        var food = House.GetStateObjectControllerById("pfRatDish")!.Object.RequireChildRecursive("Food", true);
        food.Active = true;
        var rat = (RatController)House.GetStateObjectControllerById("pfRat")!;
        rat.OnRatEat();
        Assert.False(food.Active);

        // Set before the snapshot is taken, so that the saved rat carries it.
        rat.AteFromDish = true;
        var saved = Get<ObjectSnapshotMapper>().CreateSnapshot(rat)!;
        // A resumed game begins with the food in the dish.
        food.Active = true;
        Get<ObjectSnapshotMapper>().ApplySnapshot(rat, saved);
        Assert.False(food.Active);
    }
}
