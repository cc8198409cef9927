namespace ZelkCommons.Input.Gesture.Model.Gestures;

/// <summary>
/// One event of a gesture. It finds the objects under it, in the interface and in the world. All handlers get the same event,
/// so an object that one handler removes with <see cref="RemoveRaycast"/> is missing for the handlers after it.
/// </summary>
public abstract class Gesture(Vector2 position)
{
    private static readonly RaycastHitSorter _nearest = new();

    private bool _stopped;
    private List<UiHit>? _cachedUIRaycasts;
    private List<RayHit>? _cachedWorldRaycasts;
    private Vector2 _previousUIRaycastPosition, _previousWorldRaycastPosition;

    /// <summary>In window pixels. For gestures that move, the place where they started.</summary>
    public Vector2 Position { get; } = position;

    /// <summary>Keeps the event from all handlers that have not been called yet.</summary>
    public void Stop() => _stopped = true;

    public bool IsStopped() => _stopped;

    public bool IsUI() => GetUIRaycasts(Position).Count > 0;

    /// <summary>Returns true if the object was under the gesture.</summary>
    public bool RemoveRaycast(SceneObject obj)
    {
        var ui = (_cachedUIRaycasts ?? GetUIRaycasts(Position)).RemoveAll(hit => hit.Object == obj);
        var world = (_cachedWorldRaycasts ?? GetWorldRaycasts(Position)).RemoveAll(hit => hit.Object == obj);
        return ui + world > 0;
    }

    /// <summary>The hits in the interface, the frontmost first.</summary>
    public List<UiHit> GetUIRaycasts(Vector2 position)
    {
        if (_cachedUIRaycasts != null && IsSame(position, _previousUIRaycastPosition)) return _cachedUIRaycasts;
        _previousUIRaycastPosition = position;
        return _cachedUIRaycasts = UiInput.HitsAt(position);
    }

    /// <summary>The hits in the world, the nearest first.</summary>
    public List<RayHit> GetWorldRaycasts(Vector2 position)
    {
        if (Camera.Current is not { } camera) return _cachedWorldRaycasts ?? [];
        if (_cachedWorldRaycasts != null && IsSame(position, _previousWorldRaycastPosition)) return _cachedWorldRaycasts;
        _previousWorldRaycastPosition = position;
        return _cachedWorldRaycasts = [.. Physics.RayAll(camera.ScreenRay(position)).Order(Comparer<RayHit>.Create((a, b) => _nearest.Compare(a, b)))];
    }

    /// <summary>The objects that were hit in the world, the nearest first. Hits that are redirected count for their target.</summary>
    public List<SceneObject> GetWorldObject(Vector2 position) => GetWorldRaycasts(position).ConvertAll(hit => Redirected(hit.Object));

    public bool CheckGameObject(Vector2 position, SceneObject obj) => GetWorldObject(position).Contains(obj);

    public bool CheckComponent<T>(Vector2 position) where T : class => GetWorldObject(position).Exists(obj => obj.Get<T>() != null);

    public bool CheckUI(Vector2 position, SceneObject obj) => GetUIRaycasts(position).Exists(hit => hit.Object == obj);

    /// <summary>Compares only names, and always looks at the event's own position, whatever <paramref name="position"/> says.</summary>
    public bool CheckUI(Vector2 position, IReadOnlyList<SceneObject> objs) =>
        GetUIRaycasts(Position).Exists(hit => objs.Any(obj => obj.Name == hit.Object.Name));

    /// <summary>Whether the object is the frontmost one under the gesture.</summary>
    public bool IsFirstGesture(SceneObject? obj, bool worldOnly = false)
    {
        if (obj == null) return false;
        var first = worldOnly || !IsUI()
            ? GetWorldRaycasts(Position).Select(hit => hit.Object).FirstOrDefault()
            : GetUIRaycasts(Position)[0].Object;
        return first != null && Redirected(first) == obj;
    }

    private static SceneObject Redirected(SceneObject obj) => obj.Get<RaycastRedirectComponent>()?.RaycastTarget ?? obj;

    private static bool IsSame(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < 1e-10f;
}
