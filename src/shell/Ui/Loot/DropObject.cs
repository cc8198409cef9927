namespace Noxel.Loot;

/// <summary>Flies in an arc to where it is counted, and shrinks on its way. A pause doesn't stop it.</summary>
[UIController("UI/Loot/pfDropItem@embeded")]
public sealed class DropObject : SceneComponent
{
    private const string LOOT_EFFECT = "UI/Loot/Effect/pfLootEffect@embeded";
    private const float LOOT_REMOVE_TIME = 1.5f;
    private const float REMOVE_HEIGHT = 200;
    private const float SizeInTheEnd = 0.47f;

    [Inject] private ResourceService _resourceService = null!;
    [UIComponentBinding("DropElement")] private IconElement _icon = null!;
    private Vector2 _start, _finish;
    private float _elapsed;

    protected override void OnStarted() => _resourceService.LoadPrefab(LOOT_EFFECT).Done(effect =>
    {
        // Behind the icon.
        if (Alive) effect.Create(Transform).Transform.SiblingIndex = 0;
    });

    protected override void OnUpdate()
    {
        _elapsed += Clock.RealDelta;
        if (_elapsed < LOOT_REMOVE_TIME) Place(_elapsed / LOOT_REMOVE_TIME);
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
        ((RectTransform)Transform).AnchoredPosition = MathUtils.CalcParabola(_start, _finish, REMOVE_HEIGHT, way);
        Transform.LocalScale = new Vector3(1 + (SizeInTheEnd - 1) * way);
    }
}
