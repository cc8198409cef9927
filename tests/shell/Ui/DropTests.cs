/*
 * Checks how many pictures stand for a number of buttons, and where they fly. Counter registers a
 * target with DropFinishPositionFinder, and FlyToTheEnd shows a drop and follows its picture until
 * it is gone.
 */
namespace Noxel.Tests.Shell.Ui;

public sealed class DropTests : UiFixture
{
    /// <summary>
    /// The pairs lie on both sides of a step: 9 gives one picture and 10 gives two.
    /// </summary>
    [Theory]
    [InlineData(9, 1)]
    [InlineData(10, 2)]
    [InlineData(4999, 10)]
    [InlineData(5000, 11)]
    public void More_buttons_are_shown_as_more_pictures(int buttons, int objects) => Assert.Equal(objects, DropManager.GetDropObjectsCount(buttons));

    [Fact]
    public void Buttons_fly_to_the_newest_counter_on_the_screen_even_in_a_pause()
    {
        Clock.TimeScale = 0;
        var (menu, shop) = (Counter(-300), Counter(200));
        var end = FlyToTheEnd();
        // The last place seen is that of the frame before the picture vanished, hence the
        // tolerance of 30.
        Assert.InRange(Vector3.Distance(end, ((RectTransform)shop.Transform).Center), 0, 30);
        EngineObject.DestroyNow(shop);
        end = FlyToTheEnd();
        Assert.InRange(Vector3.Distance(end, ((RectTransform)menu.Transform).Center), 0, 30);
    }

    private static SceneObject Counter(float x)
    {
        var counter = new SceneObject("Counter", true);
        counter.Transform.SetParent(Get<DropManager>().Transform.Parent!, false);
        ((RectTransform)counter.Transform).AnchoredPosition = new Vector2(x, 100);
        Get<DropFinishPositionFinder>().RegisterContainerForDrop(DropType.BUTTONS, counter);
        return counter;
    }

    /// <summary>Shows a drop, and gives the last place of its picture before it disappeared.</summary>
    private Vector3 FlyToTheEnd()
    {
        Get<DropService>().ShowDrop(new Drop(DropType.BUTTONS, 5));
        // Without this wait the next loop could end at once, before a picture exists.
        Assert.True(Host.RunUntil(() => Scenes.FindFirst<DropObject>() != null, 3));
        Vector3 place = default;
        Assert.True(Host.RunUntil(() =>
        {
            if (Scenes.FindFirst<DropObject>() is not { } flying) return true;
            place = ((RectTransform)flying.Transform).Center;
            return false;
        }, 3));
        return place;
    }
}
