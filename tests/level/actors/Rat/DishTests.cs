namespace Noxel.Tests.Level.Actors.Rat;

public sealed class DishTests : QuietNightFixture
{
    [Fact]
    public void What_the_rat_has_eaten_is_no_longer_in_its_dish()
    {
        var food = House.GetStateObjectControllerById("pfRatDish")!.Object.RequireChildRecursive("Food", true);
        food.Active = true;
        ((RatController)House.GetStateObjectControllerById("pfRat")!).OnRatEat();
        Assert.False(food.Active);
    }
}
