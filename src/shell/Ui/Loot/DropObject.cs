namespace Noxel.Loot;

/// <summary>Flies in an arc to where it is counted, and shrinks on its way. A pause doesn't stop it.</summary>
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
        // Behind the icon.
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
