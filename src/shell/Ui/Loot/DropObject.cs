namespace Noxel.Loot;

/// <summary>A picture that flies in an arc to its counter and shrinks on the way, even while the game is paused.</summary>
[UIController("UI/Loot/pfDropItem@embeded")]
public sealed class DropObject : SceneComponent
{
    private const string LootEffect = "UI/Loot/Effect/pfLootEffect@embeded";
    private const float LootRemoveTime = 1.5f;
    private const float RemoveHeight = 200;
    private const float SizeInTheEnd = 0.47f;

    [Inject] private ResourceService _resourceService = null!;
    [UIComponentBinding("DropElement")] private IconElement _icon = null!;
    private Vector2 _start, _finish;
    private float _elapsed;

    protected override void OnStarted() => _resourceService.LoadPrefab(LootEffect).Done(effect =>
    {
        // As the first child it is drawn behind the icon.
        if (Alive) effect.Create(Transform).Transform.SiblingIndex = 0;
    });

    protected override void OnUpdate()
    {
        _elapsed += Clock.RealDelta;
        if (_elapsed < LootRemoveTime) Place(_elapsed / LootRemoveTime);
        else Destroy(Object);
    }

    [UICreated]
    private void Init(Drop drop, Vector2 startPosition, Vector2 removePosition)
    {
        (_start, _finish) = (startPosition, removePosition);
        _icon.Icon = drop.Icon;
        Place(0);
    }

    private void Place(float way)
    {
        ((RectTransform)Transform).AnchoredPosition = MathUtils.CalcParabola(_start, _finish, RemoveHeight, way);
        Transform.LocalScale = new Vector3(1 + (SizeInTheEnd - 1) * way);
    }
}
