/*
 * Creates the middle panel in an otherwise bare room, sends it trap events through the house, and
 * looks for the pain picture after each.
 */
using Engine;
using Noxel.Location;
using Noxel.Location.Event;
using ZelkUI.Core.Model;
using ZelkUI.Core.Service;

namespace Noxel.Tests.World;

public class MiddlePanelTests() : RoomFixture("")
{
    [Fact]
    public void It_hurts_in_a_trap_and_nowhere_else()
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

    /// <summary>
    /// A pain image that exists but is inactive in the scene doesn't count.
    /// </summary>
    private static bool Hurts() => Scenes.FindAll<Image>().Exists(image => image.Object.ActiveInScene && image.Sprite?.Name == "txPain");
}
