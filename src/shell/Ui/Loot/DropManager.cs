/*
 * Turns one reward into a burst of DropObject pictures. AddDrop derives their number from the
 * amount; AddDrops then creates one picture and calls itself again through the timer with the
 * count lowered by one, until it reaches 1.
 */
namespace Noxel.Loot;

/// <summary>Shows what the player was given as a burst of flying pictures, one after the other.</summary>
public sealed class DropManager : SceneComponent
{
    private const float GlobalXOffset = 100;
    private const float GlobalYOffset = -100;
    private const float CreateTimeout = 0.02f;

    /// <summary>Each of these counts that is reached adds one flying picture.</summary>
    private static readonly int[] _lootCounts = [10, 20, 40, 70, 100, 200, 400, 1000, 2000, 5000];

    [Inject] private DropFinishPositionFinder _finishPositionFinder = null!;
    [Inject] private UIService _uiService = null!;
    [Inject] private TimerService _timerService = null!;

    public RectTransform Area => (RectTransform)Transform;

    /// <summary>
    /// A count of 45 reaches 10, 20 and 40, so it gives 1 + 3 = 4 pictures. A count of 0 still
    /// gives 1, and from 5000 on it stays at 11.
    /// </summary>
    public static int GetDropObjectsCount(int count) => 1 + _lootCounts.Count(threshold => threshold <= count);

    public void AddDrop(Drop drop, Vector2 position) => AddDrops(drop, position, GetDropObjectsCount(drop.Count));

    private void AddDrops(Drop drop, Vector2 position, int count)
    {
        // The timer can call back after this component is gone, so each step checks again.
        if (!Alive) return;
        var finish = _finishPositionFinder.FindFinishPosition(drop.Type, Area);
        _uiService.Create<DropObject>(UiModel.Create<DropObject>(drop, position, finish).Container(Object)).Done();
        if (count == 1) return;
        // The offset is added to the previous start, so the starts wander. GlobalYOffset is
        // negative and therefore comes first, as the lower bound.
        var next = position + new Vector2(Rng.Between(-GlobalXOffset, GlobalXOffset), Rng.Between(GlobalYOffset, -GlobalYOffset));
        _timerService.Wait(CreateTimeout).Done(() => AddDrops(drop, next, count - 1));
    }
}
